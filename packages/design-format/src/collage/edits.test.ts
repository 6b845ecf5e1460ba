import { describe, expect, it } from 'vitest';
import { applyLayout } from './apply-layout.ts';
import { applySettings } from './apply-look.ts';
import { applyStyle } from './apply-style.ts';
import { COLLAGE_TEMPLATES } from './collage-templates.ts';
import { dividers, moveDivider } from './dividers.ts';
import { DRESSED_LAYOUTS, dressedLayout } from './dressed-layouts.ts';
import { duplicateItems, mergeFrames, splitFrame } from './edit-frames.ts';
import { frameBox } from './frame-place.ts';
import { isMosaic, isTile, isTiled } from './items.ts';
import { cells, h, v, type Split } from './layouts.ts';
import { seededRandom, type Cell } from './mosaic-cells.ts';
import { addMosaic, syncMosaic } from './mosaic-items.ts';
import { moveItems, placeItem } from './move-items.ts';
import { swapImages } from './photo-place.ts';
import { newCollage, readCollage } from './project.ts';
import type { CollageItem, CollageProject, FrameItem } from './project-types.ts';
import { removeItems, removeOne } from './remove-items.ts';
import { resizeCollage } from './resize-collage.ts';
import { moveToIndex, reorder, ungroupItems } from './stacking.ts';
import { COLLAGE_STYLES } from './values.ts';

let count = 0;
const newId = (): string => `n${(count += 1)}`;
const page = (items: readonly CollageItem[], more: Partial<CollageProject> = {}): CollageProject => ({
  ...newCollage({ id: '', size: 'square' }),
  spacing: 0,
  margin: 0,
  items,
  ...more,
});
/** A grid whose frames are a, b, c … */
const tiled = (split: Split): CollageProject =>
  page(
    cells(split).map((cell, place) => ({
      kind: 'frame',
      id: String.fromCharCode(97 + place),
      shape: 'rect',
      cell,
    })),
  );
const cellsOf = ({ items }: CollageProject): Record<string, number[]> =>
  Object.fromEntries(
    items.filter(isTiled).map(({ id, cell: { x, y, w, h: tall } }) => [id, [x, y, w, tall]]),
  );
const idsOf = ({ items }: CollageProject): string => items.map(({ id }) => id).join('');
const image = { media: 'p', zoom: 1, panX: 0, panY: 0, rotation: 0 };
const thing = (id: string, more = {}): CollageItem => ({
  ...({ kind: 'shape', id, shape: 'rect', opacity: 1 } as const),
  x: 0,
  y: 0,
  width: 100,
  height: 100,
  rotation: 0,
  ...more,
});
const withMosaic = (...others: CollageItem[]): CollageProject => {
  const { project } = addMosaic(page([]), { kind: 'shape', path: 'M0 0H9V9Z' }, () => 'm', {
    rows: 1,
    cols: 2,
  });
  const divided = syncMosaic(project, 'm', () => true, newId);
  return page([...divided.items, ...others]);
};

describe('frames of the grid', () => {
  it('are cut in halves; the new one is empty and has no name', () => {
    const [frame] = tiled(h(1)).items;
    const project = page([{ ...frame!, name: 'Us', image, radius: 3 } as FrameItem]);
    const { items } = splitFrame(project, 'a', 'columns', () => 'b');
    expect(items).toEqual([
      { ...project.items[0], cell: { x: 0, y: 0, w: 0.5, h: 1 } },
      { ...frame, id: 'b', radius: 3, cell: { x: 0.5, y: 0, w: 0.5, h: 1 } },
    ]);
  });

  it('become one where they fill a rectangle', () => {
    const project = tiled(h([1, v(1, 1)], [1, v(1, 1)]));
    const items = project.items.map((item) => (item.id === 'd' ? { ...item, image } : item) as CollageItem);
    const merged = mergeFrames(page(items), ['b', 'd']);
    expect(cellsOf(merged)).toEqual({ a: [0, 0, 0.5, 0.5], c: [0.5, 0, 0.5, 0.5], d: [0, 0.5, 1, 0.5] });
    for (const refused of [['a'], ['a', 'a'], ['a', 'd'], ['a', 'b', 'c'], ['a', 'x']])
      expect(mergeFrames(project, refused)).toBe(project);
    const locked = page(items.map((item) => (item.id === 'b' ? { ...item, locked: true } : item)));
    expect(mergeFrames(locked, ['b', 'd'])).toBe(locked);
  });

  it.each([
    ['its neighbour grows', h(1, 1), 'b', { a: [0, 0, 1, 1] }],
    ['the fewest neighbours grow', h(1, 1, [1, v(1, 1)]), 'b', { a: [0, 0, 2 / 3, 1] }],
    ['frames below move up', v(1, [1, h(1, 1)]), 'a', { b: [0, 0, 0.5, 1], c: [0.5, 0, 0.5, 1] }],
  ] as const)('close the hole of one that is removed: %s', (_says, split, gone, expected) => {
    const after = cellsOf(removeOne(tiled(split as Split), gone));
    for (const [id, cell] of Object.entries(expected))
      for (const [place, value] of cell.entries()) expect(after[id]![place]).toBeCloseTo(value, 9);
  });

  it('leave a hole that no side fits', () => {
    const around = [
      { x: 0, y: 0, w: 0.6, h: 0.4 },
      { x: 0.6, y: 0, w: 0.4, h: 0.6 },
      { x: 0.4, y: 0.6, w: 0.6, h: 0.4 },
      { x: 0, y: 0.4, w: 0.4, h: 0.6 },
    ];
    const frame = (id: string, cell: Cell): FrameItem => ({ kind: 'frame', id, shape: 'rect', cell });
    const ring = around.map((cell, place) => frame(`${place}`, cell));
    const pinwheel = page([...ring, frame('x', { x: 0.4, y: 0.4, w: 0.2, h: 0.2 })]);
    expect(removeOne(pinwheel, 'x').items).toEqual(ring);
  });

  it('share dividers where they hang together, which stop before a frame is too small', () => {
    const project = tiled(v([1, h(1, 1)], [1, h(1, 1)]));
    const [upper, lower, middle] = dividers(project);
    expect([upper, lower]).toMatchObject([
      { axis: 'x', at: 0.5, before: ['a'], after: ['b'], from: 0, to: 0.5 },
      { axis: 'x', at: 0.5, before: ['c'], after: ['d'], from: 0.5, to: 1 },
    ]);
    expect(dividers(project)).toHaveLength(4);
    expect(dividers(tiled(v(1, [1, h(1, 1)])))).toMatchObject([
      { axis: 'x' },
      { before: ['a'], after: ['b', 'c'] },
    ]);
    const moved = cellsOf(moveDivider(project, upper!, -9999));
    expect(moved.a![2]).toBeCloseTo(0.03, 9);
    expect(moved.b![0]! + moved.b![2]!).toBeCloseTo(1, 9);
    expect(moved.c).toEqual([0, 0.5, 0.5, 0.5]);
    expect(moveDivider(project, middle!, 0)).toBe(project);
  });

  it('that are too small already are never made smaller', () => {
    const small = page(tiled(h(...Array.from({ length: 9 }, () => 1))).items, { width: 100, height: 100 });
    for (const delta of [-50, 50]) expect(moveDivider(small, dividers(small)[0]!, delta)).toBe(small);
  });
});

describe('items', () => {
  it('are copied beside themselves, groups as groups and mosaics with their tiles', () => {
    const grouped = withMosaic(thing('s', { groupId: 'g' }), thing('t', { groupId: 'g' }));
    const { project, ids } = duplicateItems(grouped, ['m', 's', 't', 'none'], newId);
    const copies = project.items.slice(5);
    expect(copies.filter(isTile).map(({ tile }) => tile.of)).toEqual([ids[0], ids[0]]);
    expect(copies[3]).toMatchObject({ x: 43.2, groupId: copies[4]!.groupId });
    expect(copies[3]!.groupId).not.toBe('g');
    expect(new Set(project.items.map(({ id }) => id)).size).toBe(10);
    expect(duplicateItems(grouped, ['none'], newId)).toEqual({ project: grouped, ids: [] });
    expect(ungroupItems(project, ['s']).items.filter(({ groupId }) => groupId)).toHaveLength(2);
  });

  it('are the person’s own as copies, also of words that a template brought', () => {
    const text = { ...thing('t'), kind: 'text', text: 'Summer', fromTemplate: true } as CollageItem;
    const { project, ids } = duplicateItems(page([text]), ['t'], newId);
    expect(project.items.map(({ id }) => id)).toEqual(['t', ...ids]);
    expect(project.items[1]).not.toHaveProperty('fromTemplate');
  });

  it('stay where they are locked or tiles, or moved by nothing', () => {
    const project = withMosaic(thing('l', { locked: true }), thing('s'));
    const tile = project.items[1]!.id;
    expect(moveItems(project, [tile, 'l', 'none'], 5, 5)).toBe(project);
    expect(moveItems(project, ['s'], 0, 0)).toBe(project);
    expect(placeItem(project, 'm', { x: 1, y: 2, width: 3, height: 4, rotation: 9 }).items[0]).toMatchObject({
      x: 1,
      height: 4,
      rotation: 0,
    });
    expect(cellsOf(moveItems(tiled(h(1, 3)), ['a'], -50, 9999))).toMatchObject({ a: [0, 0, 0.25, 1] });
  });

  it('are restacked past whole mosaics', () => {
    const project = withMosaic(thing('s'), thing('t'));
    const [, one, two] = project.items.map(({ id }) => id);
    const tiles = `m${one}${two}`;
    expect(idsOf(reorder(project, ['s'], 'backward'))).toBe(`s${tiles}t`);
    expect(idsOf(reorder(project, [one!], 'forward'))).toBe(`s${tiles}t`);
    expect(idsOf(reorder(project, ['m', 's'], 'forward'))).toBe(`t${tiles}s`);
    expect(idsOf(reorder(project, ['t'], 'back'))).toBe(`t${tiles}s`);
    expect(reorder(project, ['t'], 'forward')).toBe(project);
    expect(idsOf(moveToIndex(project, 'm', 3))).toBe(`s${tiles}t`);
    expect(idsOf(moveToIndex(project, 't', 1))).toBe(`${tiles}ts`);
  });

  it('are removed in one order, whatever was chosen first; tiles only lose their photos', () => {
    const project = tiled(h(1, 1, 1, 1));
    expect(removeItems(project, ['b', 'c'])).toEqual(removeItems(project, ['c', 'b']));
    const mosaic = withMosaic(thing('s'));
    const tile = mosaic.items[1]!;
    const filled = page(
      mosaic.items.map((item) => (item === tile ? { ...tile, image } : item) as CollageItem),
    );
    expect(removeItems(filled, [tile.id])).toEqual(mosaic);
    expect(idsOf(removeItems(filled, ['m', tile.id]))).toBe('s');
    expect(removeItems(filled, ['none'])).toBe(filled);
  });
});

it('a page of another size keeps its things in shape', () => {
  const blur = { ...image, adjust: { blur: 4 } };
  const box = { x: 0, y: 0, width: 100, height: 200, rotation: 5 };
  const frame: FrameItem = { kind: 'frame', id: 'f', shape: 'rect', box, image: blur, radius: 8 };
  const shadow = { color: '#000', blur: 2, x: 0, y: 4 };
  const before = page([frame, thing('s', { shadow })], { spacing: 10 });
  const tall = resizeCollage(before, 1080, 2160, 'custom');
  expect(tall.items[0]).toMatchObject({ box: { ...box, y: 100 }, image: blur });
  const small = resizeCollage(before, 540, 540, 'custom');
  expect(small).toMatchObject({
    width: 540,
    spacing: 5,
    items: [{ radius: 4, image: { adjust: { blur: 2 } } }, {}],
  });
  expect(small.items[1]).toMatchObject({ width: 50, shadow: { blur: 1, y: 2 } });
  expect(resizeCollage(small, 1080, 1080, 'square').items).toEqual(before.items);
  expect(resizeCollage(before, 1080, 1080, 'square')).toBe(before);
});

it('a headline begins with the photos of a page of any shape', () => {
  const square = applyLayout(newCollage({ id: '', size: 'square' }), dressedLayout('mag-cover')!, newId);
  const wide = resizeCollage(square, 1920, 1080, 'custom');
  for (const { items, margin } of [wide, resizeCollage(wide, 540, 540, 'custom')])
    expect(items.find(({ kind }) => kind === 'text')).toMatchObject({ x: margin });
});

it('a page that gets its old size back has its old spacing, margin, corners and border', () => {
  const border = { on: true, color: '#000', width: 7 };
  const before = page([], { height: 1350, spacing: 28, margin: 44, radius: 13, border });
  const sizes = [
    [1080, 1920],
    [1200, 630],
    [1748, 1181],
    [1080, 1350],
  ] as const;
  const after = sizes.reduce((now, [width, height]) => resizeCollage(now, width, height, 'square'), before);
  expect(after).toEqual(before);
});

it('what fits a wide page fits a tall one, too', () => {
  const wide = page([thing('s', { x: 96, width: 1728, height: 100 })], { width: 1920 });
  const [tall] = resizeCollage(wide, 1080, 1920, 'story').items;
  expect(tall).toMatchObject({ x: 54, width: 972, height: 56.25 });
});

it.each([
  ['at the top', { y: 20 }, { y: 0 }],
  ['at the bottom', { y: 1600 }, { y: 780 }],
  ['turned upright', { y: 250, width: 700, height: 200, rotation: 90 }, { y: 250 }],
  ['in the middle', { y: 810 }, { y: 390 }],
  ['that hung over the edge', { y: -150 }, { y: -150 }],
])('a lower page cuts off nothing that was whole: a thing %s', (_where, was, now) => {
  const tall = page([thing('s', { x: 100, width: 800, height: 300, ...was })], { height: 1920 });
  expect(resizeCollage(tall, 1080, 1080, 'square').items[0]).toMatchObject({
    x: 100,
    y: expect.closeTo(now.y),
  });
});

it('hundreds of edits in any order leave a whole collage with all its photos', () => {
  const media = Array.from({ length: 12 }, (_, place) => ({
    id: `p${place}`,
    ref: `${place}.jpg`,
    width: 4,
    height: 3,
  }));
  const layouts = [...DRESSED_LAYOUTS, ...COLLAGE_TEMPLATES.map(({ layout }) => layout)];
  for (const seed of [1, 2, 3]) {
    const random = seededRandom(seed);
    const below = (most: number): number => Math.floor(random() * most);
    const some = (project: CollageProject): string => project.items[below(project.items.length)]?.id ?? '';
    const edits: ((project: CollageProject) => CollageProject)[] = [
      (project) => splitFrame(project, some(project), below(2) ? 'rows' : 'columns', newId, below(2) > 0),
      (project) => mergeFrames(project, [some(project), some(project)]),
      (project) =>
        project.items.length > 9 ? removeItems(project, [some(project), some(project)]) : project,
      (project) =>
        project.items.length < 90 ? duplicateItems(project, [some(project)], newId).project : project,
      (project) => moveItems(project, [some(project)], below(400) - 200, below(400) - 200),
      (project) =>
        moveDivider(
          project,
          dividers(project)[0] ?? ({ axis: 'x', before: [], after: [] } as never),
          below(900) - 450,
        ),
      (project) => applySettings(project, { margin: below(900), spacing: below(300) }),
      (project) => applyStyle(project, COLLAGE_STYLES[below(5)]!),
      (project) => resizeCollage(project, 100 + below(2000), 100 + below(2000), 'custom'),
      (project) => reorder(project, [some(project)], below(2) ? 'forward' : 'back'),
      (project) => swapImages(project, some(project), some(project)),
      (project) => applyLayout(project, layouts[below(layouts.length)]!, newId),
      (project) => {
        const { project: next, id } = addMosaic(project, { kind: 'shape', path: 'M0 0H9V9Z' }, newId, {
          rows: 2,
          cols: 2,
        });
        return syncMosaic(next, id, () => true, newId);
      },
    ];
    let project: CollageProject = applyLayout(page([], { media }), DRESSED_LAYOUTS[8]!, newId);
    const filled = project.items.map(
      (item, place) => ({ ...item, image: { ...image, media: `p${place}` } }) as FrameItem,
    );
    project = { ...project, items: filled };
    for (let step = 0; step < 300; step += 1) {
      const place = below(edits.length);
      project = edits[place]!(project);
      const says = `edit ${place}, step ${step} of ${seed}`;
      expect(readCollage(project), says).toEqual(project);
      expect(project.media, says).toBe(media);
      for (const item of project.items.filter(isTiled)) {
        const { x, y, width, height } = frameBox(project, item);
        expect(Math.min(x, y, project.width - x - width, project.height - y - height), says).toBeGreaterThan(
          -0.51,
        );
      }
      for (const item of project.items.filter(isMosaic))
        expect(project.items[project.items.indexOf(item) + 1], says).toHaveProperty('tile');
    }
  }
});
