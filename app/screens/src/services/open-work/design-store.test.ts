import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { beforeEach, expect, test } from 'vitest';
import { box, design } from '../../testing/board.fixture.ts';
import { DesignStore } from './design-store.ts';

let store: DesignStore;
beforeEach(() => {
  store = new DesignStore();
});

/** Opens a design with one page for each letter. */
const open = (letters: string, index = 0): void =>
  store.open(design(...letters.split('').map((id) => [box(id)])), index);
const pages = (): string =>
  store
    .document()!
    .pages.map(({ elements }) => elements[0]?.id ?? '-')
    .join('');
const openPage = (): unknown => store.page()!.elements[0]?.id;

test.each([
  [99, 2],
  [-1, 0],
])('a design opens at a page that it has: %d', (asked, index) => {
  open('abc', asked);
  expect(store.pageIndex()).toBe(index);
});

/** Each change of the pages: the pages then, the open one, and whether the board must draw another one. */
test.each<[string, number, (store: DesignStore) => unknown, string, string, boolean]>([
  ['abcdefgh', 3, (s) => s.deletePages(2, 5), 'abfgh', 'f', true],
  ['abcdefgh', 6, (s) => s.deletePages(2, 5), 'abfgh', 'g', false],
  ['abcdefgh', 1, (s) => s.deletePages(-3, 1), 'bcdefgh', 'b', false],
  ['abc', 0, (s) => s.deletePages(0, 9), 'abc', 'a', false],
  ['abc', 0, (s) => s.deletePage(), 'bc', 'b', true],
  ['abc', 2, (s) => s.deletePage(), 'ab', 'b', true],
  ['a', 0, (s) => s.deletePage(), 'a', 'a', false],
  ['abc', 1, (s) => s.duplicatePage(0), 'aabc', 'a', true],
  ['abc', 0, (s) => s.movePage(0, 2), 'bca', 'a', false],
  ['abc', 2, (s) => s.movePage(0, 2), 'bca', 'a', true],
  ['abc', 1, (s) => s.movePage(1, 1), 'abc', 'b', false],
  ['abc', 1, (s) => s.movePage(1, 3), 'abc', 'b', false],
])('%s with page %d open: %s', (letters, index, change, after, openAfter, isDrawn) => {
  open(letters, index);
  const token = store.pageToken();
  change(store);
  expect([pages(), openPage(), store.pageToken() !== token]).toEqual([after, openAfter, isDrawn]);
  expect(store.document()!.pages.map(({ page_num }) => page_num)).toEqual(
    after.split('').map((_, at) => at + 1),
  );
  expect(store.dirty()).toBe(after !== letters);
});

test('a blank page copies nothing; in a video design it has an effect', () => {
  store.open({ ...design([box('a')]), video: true } as DesignDocument);
  store.addPage();
  expect(JSON.parse(JSON.stringify(store.page()))).toEqual({
    page_num: 2,
    elements: [],
    background: null,
    backgroundImage: null,
    effect: 'effect1',
  });
  store.setPageMotion({ effect: '', time: 0.4 });
  expect([store.page()!.effect, store.page()!.time]).toEqual([undefined, 1]);
});

test('another size moves what is on the pages, and a background picture covers them as before', () => {
  const picture = { src: 'x', width: 800, height: 600, scaleX: -0.5, scaleY: 0.5, left: 0, top: 0 };
  const document = design([box('a', { left: 100, top: 100 })]);
  document.pages[0]!.backgroundImage = picture;
  store.open({ ...document, grid: { unit: 'px', v: [100], h: [] } });
  const token = store.pageToken();
  store.resize({ width: 800, height: 300, print: null }, false);
  const { elements, backgroundImage } = store.page()!;
  expect(elements[0]).toMatchObject({ left: 300, top: 100, scaleX: 1 });
  expect(backgroundImage).toMatchObject({ scaleX: -1, scaleY: 1, left: 0, top: -150 });
  expect([store.document()!.grid!.v, store.pageToken() === token]).toEqual([[300], false]);
});

test.each([
  [[[400, 600]]],
  [
    [
      [400, 600],
      [1200, 300],
    ],
  ],
])('a page is as it was when its size comes back after %j', (sizes) => {
  const sticker = box('over the edge', { left: -30, top: -40, angle: 20, strokeWidth: 3 });
  store.open({
    ...design([box('a', { left: 100, top: 100 }), sticker]),
    grid: { unit: 'px', v: [100], h: [] },
  });
  const { width, height } = store.document()!;
  const before = store.page()!.elements;
  const lies = ({ left, top, scaleX, strokeWidth }: ElementRecord): unknown =>
    [left, top, scaleX ?? 1, strokeWidth ?? 0].map((one) => Number(one).toFixed(6));
  for (const [wide, high] of sizes) store.resize({ width: wide!, height: high!, print: null }, true);
  const added = box('new', { left: 0, top: 0 });
  store.replaceCurrentPage({
    ...store.page()!,
    elements: [...structuredClone(store.page()!.elements), added],
  });
  store.resize({ width, height, print: null }, true);
  const [back, edge, late] = store.page()!.elements;
  expect([back!, edge!].map(lies)).toEqual(before.map(lies));
  expect(store.document()!.grid!.v).toEqual([100]);
  // What was put where this size has no room is still to be seen.
  expect([late!['left'], late!['top']]).toEqual([0, 0]);
});

test('the lines of a drawing stay where they are in it when the page gets another size', () => {
  const line = { left: -20, top: 10, strokeWidth: 4 };
  const objects = [line, { ...line, angle: 90 }, { ...line, originX: 'center', originY: 'center' }];
  store.open(design([box('drawing', { objects })]));
  const { width, height } = store.document()!;
  store.resize({ width: width * 2, height: height * 2, print: null }, true);
  expect(store.page()!.elements[0]!['objects']).toMatchObject([
    { left: -22, top: 8, strokeWidth: 8 },
    { left: -18, top: 8, strokeWidth: 8 },
    { left: -20, top: 10, strokeWidth: 8 },
  ]);
});

test('a new size follows from the first, unless something lies where that has no room', () => {
  const sizes: unknown[] = [];
  for (const top of [250, 550]) {
    store.open(design([box('a', { left: 100, top: 100, width: 50, height: 50 })]));
    store.resize({ width: 400, height: 700, print: null }, true);
    const [element] = store.page()!.elements;
    store.replaceCurrentPage({ ...store.page()!, elements: [{ ...element!, top }] });
    store.resize({ width: 800, height: 300, print: null }, true);
    sizes.push(store.page()!.elements[0]!['scaleX']);
  }
  expect(sizes).toEqual([1, 300 / 700]);
});

test('the pixels that a design is made for go with its size', () => {
  const screen = { width: 4000, height: 4000 };
  store.open({ ...design([]), width: 1000, height: 1000, screen });
  store.resize({ width: 480, height: 672, print: { unit: 'in', width: 5, height: 7 } }, true);
  expect(store.document()).not.toHaveProperty('screen');
  store.resize({ width: 1000, height: 1000, print: null, screen }, true);
  expect(store.document()).toMatchObject({ screen });
  expect(store.document()).not.toHaveProperty('print');
});

test('a photo stays in its frame when the design takes another size, in a group too', () => {
  const clipPath = { ...box('frame', { left: 100, top: 50 }), absolutePositioned: true };
  const own = { ...box('own', { left: 5, top: 5 }), absolutePositioned: false };
  const group = box('g', {
    type: 'group',
    objects: [box('b', { left: -20, clipPath }), box('c', { clipPath: own })],
  });
  store.open(design([box('a', { left: 100, top: 50, clipPath }), group]));
  const { width, height } = store.document()!;
  store.resize({ width: 2 * width, height: 4 * height, print: null }, true);
  const frame = { left: 200, top: 100 + height, scaleX: 2, scaleY: 2 };
  expect(store.page()!.elements).toMatchObject([
    { ...frame, clipPath: frame },
    { objects: [{ left: -20, clipPath: frame }, { clipPath: { left: 5, top: 5 } }] },
  ]);
});

test('values are kept within their limits, and empty ones go', () => {
  open('a');
  const zooms = [10, 0.01, 2].map((zoom) => (store.setZoom(zoom), store.zoom()));
  store.setGrid({ v: [10.004, 10.001, 5], h: [] });
  store.setVariables([{ id: 'name' }]);
  store.setVariables([]);
  store.setMusic(null);
  expect([zooms, store.document()!.grid!.v]).toEqual([
    [8, 0.05, 2],
    [5, 10],
  ]);
  expect(store.document()).not.toHaveProperty('variables');
  const before = store.document();
  store.swapFiles({ nowhere: 'x' });
  expect(store.document()).toBe(before);
  store.swapFiles({ '#ff0000': '#00ff00' });
  expect(store.page()!.elements[0]!.fill).toBe('#00ff00');
});
