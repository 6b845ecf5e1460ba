import { describe, expect, it } from 'vitest';
import { applyLayout } from './apply-layout.ts';
import { applyLook, applySettings } from './apply-look.ts';
import { applyStyle } from './apply-style.ts';
import { dressedLayout } from './dressed-layouts.ts';
import { isFrame, isMosaic, isTile } from './items.ts';
import { grid } from './layouts.ts';
import { addMosaic, syncMosaic } from './mosaic-items.ts';
import { newCollage } from './project.ts';
import type { CollageItem, CollageProject, DressedLayout, FrameItem, TextItem } from './project-types.ts';

let count = 0;
const newId = (): string => `n${(count += 1)}`;
const square = newCollage({ id: '', size: 'square' });
const page = (items: CollageItem[] = [], more: Partial<CollageProject> = {}): CollageProject => ({
  ...square,
  items,
  ...more,
});
const photo = (media: string, more = {}) => ({ media, zoom: 1, panX: 0, panY: 0, rotation: 0, ...more });
const free = (x: number, y: number, side: number, more: Partial<FrameItem> = {}): FrameItem => ({
  kind: 'frame',
  id: `f${x}`,
  shape: 'rect',
  ...more,
  box: { x, y, width: side, height: side, rotation: 0 },
});
const words = { kind: 'text', id: 't', text: 'Hi', x: 0, y: 0, width: 1, height: 1 } as TextItem;
const HEART = { kind: 'shape', path: 'M0 0H100V100Z' } as const;
const photosOf = ({ items }: CollageProject) => items.filter(isFrame).map(({ image }) => image?.media);
const layout = (count: number, more: Partial<DressedLayout> = {}): DressedLayout => ({
  id: 'l',
  name: 'L',
  frames: grid(1, count),
  ...more,
});

describe('a layout', () => {
  it('takes the photos over in reading order, and those without a frame stay in the collage', () => {
    const items = [
      free(600, 0, 90, { image: photo('b', { zoom: 3 }) }),
      free(0, 10, 90, { image: photo('a') }),
    ];
    const before = page([...items, free(0, 500, 90), free(0, 900, 90, { image: photo('c') })]);
    expect(photosOf(applyLayout(before, layout(2), newId))).toEqual(['a', 'b']);
    const wide = applyLayout(before, layout(4), newId);
    expect(photosOf(wide)).toEqual(['a', 'b', 'c', undefined]);
    expect(wide.items[1]).toMatchObject({ image: { media: 'b', zoom: 1 } });
    expect(wide.layout).toEqual(layout(4));
  });

  it('shows no photo again that was hidden, by itself or with its mosaic', () => {
    const items = [
      free(0, 0, 90, { image: photo('a'), hidden: true }),
      free(600, 0, 90, { image: photo('b') }),
    ];
    expect(photosOf(applyLayout(page(items), layout(2), newId))).toEqual(['b', undefined]);
    const mosaics = [{ at: { x: 0, y: 0, w: 1, h: 1 }, outline: HEART, rows: 1, cols: 1 }];
    const heart = applyLayout(page(items), layout(0, { mosaics }), newId);
    expect(photosOf(heart)).toEqual(['b']);
    const hidden = page(heart.items.map((item) => (isMosaic(item) ? { ...item, hidden: true } : item)));
    expect(photosOf(applyLayout(hidden, layout(1), newId))).toEqual([undefined]);
  });

  it('replaces the mosaics of the last one, and leaves those of the person', () => {
    const own = syncMosaic(
      addMosaic(page(), HEART, newId, { rows: 1, cols: 1 }).project,
      `n${count}`,
      () => true,
      newId,
    );
    const filled = page(own.items.map((item) => (isTile(item) ? { ...item, image: photo('own') } : item)));
    const mosaics = [{ at: { x: 0, y: 0, w: 1, h: 0.5 }, outline: HEART, rows: 1, cols: 3, gap: 5 }];
    const first = applyLayout(filled, layout(1, { mosaics }), newId, {
      inside:
        () =>
        ({ x }) =>
          x < 0.5,
    });
    const made = first.items.filter(isMosaic)[0];
    expect(made).toMatchObject({ seed: 7, gap: 5, width: 1080, height: 540, fromLayout: true });
    expect(first.items.filter(isFrame).map(({ tile }) => tile?.of)).toEqual([
      undefined,
      made!.id,
      made!.id,
      own.items[0]!.id,
    ]);
    const last = applyLayout(first, layout(2), newId);
    expect(photosOf(last)).toEqual([undefined, undefined, 'own']);
    expect(last.items.filter(isMosaic)).toEqual([own.items[0]]);
  });

  it('brings its look and its words, where the collage has none', () => {
    const dressed = layout(1, { look: { spacing: 40 }, texts: [{ ...words, size: 100, x: 0.5 }] });
    const big = page([], { width: 2160, height: 4320 });
    const made = applyLayout(big, dressed, newId);
    expect(made).toMatchObject({ spacing: 80, items: [{}, { text: 'Hi', x: 1080, width: 2160, size: 200 }] });
    const plain = applyLayout(big, dressed, newId, { look: false, texts: false });
    expect(plain).toMatchObject({ spacing: 12, items: [{ kind: 'frame' }] });
    expect(applyLayout(page([words]), dressed, newId).items.slice(1)).toEqual([words]);
  });

  it('begins its headline with its photos, whatever the shape of the page', () => {
    for (const width of [1080, 1920]) {
      const made = applyLayout(page([], { width, height: 1080 }), dressedLayout('mag-cover')!, newId);
      const headline = made.items.find(({ kind }) => kind === 'text') as TextItem;
      expect(headline.x).toBeCloseTo(made.margin);
      expect(headline.x + headline.width).toBeCloseTo(width - made.margin);
    }
  });
});

describe('settings', () => {
  it('move free frames and mosaics with the margin and the spacing', () => {
    const before = addMosaic(page([free(12, 12, 100)]), HEART, newId, { gap: 3 }).project;
    const [frame] = applySettings(before, { margin: 24 }).items as FrameItem[];
    expect(frame!.box).toMatchObject({ x: 24, y: 24, width: (100 * 1032) / 1056 });
    const spaced = applySettings(before, { spacing: 20 });
    expect(spaced.items).toMatchObject([{ box: { x: 16, y: 16, width: 92 } }, { gap: 11 }]);
    expect(applySettings(spaced, { spacing: 12 }).items).toEqual(before.items);
  });

  it('show on frames that had something of their own', () => {
    const before = page([free(0, 0, 9, { radius: 5, shadow: true })], { shadow: true });
    expect(applySettings(before, { radius: 0 }).items).toEqual([free(0, 0, 9, { shadow: true })]);
    expect(applySettings(before, { shadow: false })).not.toHaveProperty('shadow');
    expect(applySettings(before, { spacing: 12 })).toBe(before);
  });
});

describe('a look', () => {
  it('turns off what it says is off', () => {
    const before = page([], { shadow: true, decor: 'film', border: { on: true, color: 'red', width: 3 } });
    const after = applyLook(before, { shadow: false, decor: null, border: null });
    expect(after).toEqual(page([], { border: { on: false, color: 'red', width: 3 } }));
  });

  it('of a style turns free frames by turns and leaves tiles alone', () => {
    const before = page([free(0, 0, 9), free(1, 0, 9, { shape: 'oval' }), free(2, 0, 9)], { width: 540 });
    const scrap = applyStyle(before, 'scrapbook');
    const turns = (project: CollageProject) => project.items.map((item) => (item as FrameItem).box!.rotation);
    expect(turns(scrap)).toEqual([-4, 5, -3]);
    expect(scrap.items[0]).toMatchObject({ border: { color: '#ffffff', width: 7 } });
    const shapes = ({ items }: CollageProject) => items.map((item) => (item as FrameItem).shape);
    const cards = applyStyle(scrap, 'polaroid');
    expect(shapes(cards)).toEqual(['polaroid', 'polaroid', 'polaroid']);
    expect(cards.items[0]).not.toHaveProperty('border');
    expect([shapes(applyStyle(cards, 'magazine')), turns(applyStyle(cards, 'magazine'))]).toEqual([
      ['rect', 'rect', 'rect'],
      [0, 0, 0],
    ]);
  });
});

it('a style that is chosen again has its own values, whatever was set about it before', () => {
  const border = { color: '#ff0000', width: 9 };
  const cards = applyStyle(page([free(0, 0, 9)]), 'polaroid');
  const changed = {
    ...cards,
    spacing: 99,
    radius: 7,
    items: [free(0, 0, 9, { shape: 'polaroid', border })],
  };
  const again = applyStyle(applyStyle(changed, 'film'), 'polaroid');
  expect(again).toEqual(cards);
  expect([again.spacing, again.margin]).toEqual([30, 44]);
});

describe('a mosaic', () => {
  it('is as large as its words need, with parts about square', () => {
    const { project } = addMosaic(page(), { kind: 'text', text: 'LOVE', font: 'f', weight: 4 }, newId);
    expect(project.items[0]).toMatchObject({ rows: 5, cols: 12, width: 928.8 });
  });

  it('keeps its photos when it is divided anew, in the order in which one reads them', () => {
    const { project, id } = addMosaic(page([words]), HEART, newId, { rows: 2, cols: 2 });
    const divided = syncMosaic({ ...project, items: [...project.items, words] }, id, () => true, newId);
    expect(divided.items.map(({ kind }) => kind)).toEqual([
      'text',
      'mosaic',
      ...Array(4).fill('frame'),
      'text',
    ]);
    const filled = divided.items.map((item, place) =>
      place === 2 || place === 5 ? { ...item, image: photo(`p${place}`, { zoom: 2 }), radius: 4 } : item,
    ) as CollageItem[];
    expect(syncMosaic(page(filled), id, () => true, newId).items).toEqual(filled);
    const fewer = syncMosaic(page(filled), id, ({ x, y }) => x * y === 0, newId);
    expect(fewer.items.slice(2, 5)).toEqual([
      filled[2],
      { ...filled[3], image: photo('p5') },
      { ...filled[4], radius: undefined },
    ]);
    const one = syncMosaic(page(filled), id, ({ x, y }) => x + y === 0, newId);
    expect(photosOf(one)).toEqual(['p2']);
    const hidden = page(filled.map((item, place) => (place === 2 ? { ...item, hidden: true } : item)));
    expect(photosOf(syncMosaic(hidden, id, ({ x }) => x === 0, newId))).toEqual(['p5', undefined]);
    expect(syncMosaic(divided, 't', () => true, newId)).toBe(divided);
  });
});
