import { describe, expect, it } from 'vitest';
import {
  addPage,
  goToPage,
  mapPages,
  movePage,
  pageNow,
  pageProjects,
  removePage,
  setPageMotion,
} from './pages.ts';
import { newCollage, readCollage } from './project.ts';
import type { CollageItem, CollageProject, FrameItem } from './project-types.ts';

const CELL = { x: 0, y: 0, w: 1, h: 1 };
const BOX = { x: 0, y: 0, width: 10, height: 10 };
const PHOTO = { id: 'p', ref: 'assets/images/p.jpg', width: 4, height: 3 };
const HEART = { kind: 'shape', path: 'M0 0H100V100Z' };
let count = 0;
const newId = (): string => `new-${(count += 1)}`;

const read = (items: unknown[], more = {}): readonly CollageItem[] =>
  readCollage({ media: [PHOTO], items, ...more }).items;

describe('a new collage', () => {
  it('has its spacing and border grown with its size', () => {
    expect(newCollage({ id: '', size: 'letter' })).toMatchObject({
      width: 2550,
      spacing: 28,
      margin: 28,
      border: { on: false, width: 19 },
    });
    expect(newCollage({ id: '', size: 'custom', width: 0, height: 9000 })).toMatchObject({
      width: 1080,
      height: 8000,
    });
  });
});

describe('a stored collage', () => {
  it('is refused when it is none, and complete when it is empty', () => {
    expect(() => readCollage('x')).toThrow('This is not a collage.');
    expect(readCollage({})).toEqual(newCollage({ id: '', size: 'custom' }));
  });

  it.each([
    ['a cell wins over a box', { cell: CELL, box: BOX }, { cell: CELL }],
    ['a part of a mosaic that is gone', { tile: { of: 'none', ...CELL }, cell: CELL }, { cell: CELL }],
    ['a part of its mosaic', { tile: { of: 'm', ...CELL }, cell: CELL }, { tile: { of: 'm', ...CELL } }],
  ])('has each frame in one place: %s', (_name, places, kept) => {
    const mosaic = { kind: 'mosaic', id: 'm', ...BOX, outline: HEART };
    const frame = read([{ kind: 'frame', id: 'f', ...places }, mosaic])[0];
    expect(frame).toEqual({ kind: 'frame', id: 'f', shape: 'rect', ...kept });
  });

  it('loses what can’t be used, and keeps the first of each id that can', () => {
    const items = read([
      { kind: 'text', id: 'a', ...BOX },
      { kind: 'text', id: 'a', text: 'Hello', ...BOX, enter: 'teleport' },
      { kind: 'shape', id: 'a', shape: 'rect', ...BOX },
      { kind: 'mosaic', id: 'b', ...BOX, outline: { kind: 'text', text: ' ', font: 'f' } },
      { kind: 'frame', id: 'c' },
    ]);
    expect(items).toEqual([{ kind: 'text', id: 'a', text: 'Hello', ...BOX }]);
  });

  it.each([
    { kind: 'solid' },
    { kind: 'gradient', colors: '#ff0000', angle: 0 },
    { kind: 'gradient', colors: ['#ff0000'] },
    { kind: 'pattern' },
    { kind: 'image', media: 'gone' },
  ])('is white behind its photos where $kind can’t be drawn', (background) => {
    expect(readCollage({ background }).background).toEqual({ kind: 'solid', color: '#ffffff' });
  });

  it('holds photos and their adjustments within what can be drawn', () => {
    const image = { media: 'p', zoom: 0.5, panX: 3, rotation: 'x', adjust: { blur: '1px) url(x', sepia: 1 } };
    const [frame, gone] = read([
      { kind: 'frame', id: 'a', cell: CELL, image },
      { kind: 'frame', id: 'b', cell: CELL, image: { media: 'gone' } },
    ]) as FrameItem[];
    const kept = { media: 'p', zoom: 1, panX: 1, panY: 0, rotation: 0, adjust: { sepia: 1 } };
    expect(frame!.image).toEqual(kept);
    expect(gone).not.toHaveProperty('image');
  });
});

it('has outlines and words only as long as they can be drawn', () => {
  const path = 'L9 9'.repeat(1e5);
  const place = { x: 0, y: 0, width: 9, height: 9 };
  const items = [
    { id: 'f', kind: 'frame', shape: 'path', path, box: place },
    { id: 'm', kind: 'mosaic', outline: { kind: 'shape', path }, ...place },
    { id: 'w', kind: 'mosaic', outline: { kind: 'text', text: path, font: 'inter' }, ...place },
    { id: 's', kind: 'shape', shape: 'path', path, ...place },
  ];
  const read = readCollage({ items }).items;
  expect(read).toHaveLength(4);
  expect(JSON.stringify(read).length).toBeLessThan(70_000);
});

describe('the pages of a collage', () => {
  const text = { kind: 'text', id: 't', text: 'One', ...BOX } as CollageItem;
  const photo = { kind: 'frame', id: 'f', shape: 'rect', cell: CELL, image: { media: 'p' } } as FrameItem;
  const one: CollageProject = { ...newCollage({ id: 'c', size: 'square' }), items: [photo, text] };

  it('come back as they were left', () => {
    const two = addPage(one, newId);
    expect(two.items).toEqual([{ kind: 'frame', id: 'f', shape: 'rect', cell: CELL }]);
    const back = goToPage(two, 'page-1');
    expect(back.items).toEqual(one.items);
    expect(readCollage(structuredClone({ ...back, media: [PHOTO] })).pages).toHaveLength(2);
    expect(removePage(back, 'page-1').items).toEqual(two.items);
    expect(movePage(two, 'page-1', 1).pages!.map(({ id }) => id)).toEqual([pageNow(two), 'page-1']);
  });

  it('all take a change that is made on every page', () => {
    const wide = mapPages(addPage(one, newId, { copy: true }), (page) => ({ ...page, spacing: 99 }));
    expect(goToPage(wide, 'page-1').spacing).toBe(99);
    expect(wide.spacing).toBe(99);
  });

  it('are the same record when nothing changes', () => {
    expect(goToPage(one, 'page-1')).toBe(one);
    expect(removePage(one, 'page-1')).toBe(one);
    expect(movePage(one, 'page-1', -1)).toBe(one);
    expect(setPageMotion(one, 'none', { seconds: 2 })).toBe(one);
    expect(setPageMotion(one, 'page-1', { seconds: 12.345 }).pages![0]!.motion.seconds).toBe(12.3);
  });
});

it('of a stranger has its photos read once for all pages, and copies nothing unknown to each', () => {
  let reads = 0;
  const photo = {
    ref: 'assets/a.png',
    get id() {
      reads++;
      return 'photo';
    },
  };
  const pages = Array.from({ length: 50 }, (_, index) => ({ id: `page ${index}`, content: { items: [] } }));
  const collage = readCollage({ media: [photo], pages, unknown: 'x' });
  expect(reads).toBe(1);
  expect(collage).toMatchObject({ media: [{ id: 'photo' }], unknown: 'x' });
  const [, last] = pageProjects(collage).at(-1)!;
  expect(last).toMatchObject({ media: [{ id: 'photo' }], items: [] });
  expect(last).not.toHaveProperty('unknown');
});
