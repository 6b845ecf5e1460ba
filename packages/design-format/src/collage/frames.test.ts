import { describe, expect, it } from 'vitest';
import { frameLook, outlinePath } from './frame-look.ts';
import { cellOf, firstEmpty, frameBox, frameFrom, readingOrder } from './frame-place.ts';
import { panned, placement, setImage, swapImages } from './photo-place.ts';
import { newCollage } from './project.ts';
import type { CollageItem, CollageProject, FrameItem } from './project-types.ts';

const page = (items: CollageItem[] = [], more: Partial<CollageProject> = {}): CollageProject => ({
  ...newCollage({ id: '', size: 'square' }),
  items,
  ...more,
});
const frame = (id: string, more: Partial<FrameItem>): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rect',
  ...more,
});
const box = (x: number, y: number, width: number, height: number) => ({ x, y, width, height, rotation: 0 });
const photo = { media: 'p', zoom: 2, panX: 0.5, panY: 0, rotation: 90, flipX: true, adjust: { sepia: 1 } };
const mosaic = {
  kind: 'mosaic' as const,
  id: 'm',
  x: 100,
  y: 100,
  width: 100,
  height: 100,
  rotation: 0 as const,
  outline: { kind: 'shape' as const, path: 'M0 0H100V100Z' },
  arrange: 'grid' as const,
  rows: 10,
  cols: 10,
  gap: 40,
  seed: 1,
};

describe('the place of a frame', () => {
  it.each([
    ['fills the content alone', { cell: { x: 0, y: 0, w: 1, h: 1 } }, box(12, 12, 1056, 1056)],
    ['gives up half the spacing inside', { cell: { x: 0.5, y: 0, w: 0.5, h: 1 } }, box(546, 12, 522, 1056)],
    [
      'is as wide in the middle as at the side',
      { cell: { x: 0.25, y: 0, w: 0.25, h: 1 } },
      box(279, 12, 255, 1056),
    ],
    ['is as wide at the side', { cell: { x: 0, y: 0, w: 0.25, h: 1 } }, box(12, 12, 255, 1056)],
    ['is never less than a pixel', { cell: { x: 0.5, y: 0, w: 0.001, h: 1 } }, { width: 1 }],
    ['is the page without any', {}, box(0, 0, 1080, 1080)],
    ['lies within its mosaic', { tile: { of: 'm', x: 0.1, y: 0, w: 0.1, h: 0.1 } }, box(114.5, 104.5, 1, 1)],
    ['is nothing without its mosaic', { tile: { of: 'x', x: 0, y: 0, w: 1, h: 1 } }, box(0, 0, 1, 1)],
  ])('%s', (_says, place, expected) => {
    expect(frameBox(page([mosaic]), frame('f', place))).toMatchObject(expected);
  });

  it('comes back as the cell that it was drawn from', () => {
    const cell = { x: 0.25, y: 0, w: 0.5, h: 1 };
    const back = cellOf(page(), frameBox(page(), frame('f', { cell })));
    for (const side of ['x', 'y', 'w', 'h'] as const) expect(back[side]).toBeCloseTo(cell[side], 9);
    expect(cellOf(page([], { spacing: 0 }), { x: 12, y: 500, width: 0, height: 0 })).toMatchObject({
      x: 0,
      w: 0.01,
      h: 0.01,
    });
  });

  it('keeps its proportions from a layout, on any page', () => {
    const free = { cx: 0.5, cy: 0.5, w: 0.5, h: 0.5, rotation: 0 };
    expect(frameFrom({ width: 1080, height: 1920 }, { free, radius: 3 }, 'f', 1.5)).toEqual(
      frame('f', { box: box(270, 690, 540, 540), radius: 5 }),
    );
  });
});

it('frames are read row by row, and hidden or locked ones take no photo', () => {
  const free = (id: string, x: number, y: number, more = {}) =>
    frame(id, { box: box(x, y, 300, 300), ...more });
  const items = [
    free('d', 400, 390),
    free('b', 600, 40),
    free('a', 0, 60, { locked: true }),
    free('c', 0, 400),
  ];
  const hidden = [
    { ...mosaic, hidden: true as const },
    frame('t', { tile: { of: 'm', x: 0, y: 0, w: 1, h: 1 } }),
  ];
  expect(readingOrder(page(items)).map(({ id }) => id)).toEqual(['a', 'b', 'c', 'd']);
  expect(firstEmpty(page([...hidden, ...items]))?.id).toBe('b');
});

describe('the look of a frame', () => {
  it.each([
    ['rounded', { kind: 'rect', w: 300, h: 200, r: 24 }],
    ['square', { kind: 'rect', x: 50, y: 0, w: 200, h: 200, r: 0 }],
    ['circle', { kind: 'ellipse', cx: 150, cy: 100, rx: 100, ry: 100 }],
    ['oval', { kind: 'ellipse', cx: 150, cy: 100, rx: 150, ry: 100 }],
  ] as const)('%s', (shape, outline) => {
    expect(frameLook(page(), frame('f', { shape, box: box(9, 9, 300, 200) })).outline).toMatchObject(outline);
  });

  it('a polaroid has its photo on a card', () => {
    const look = frameLook(
      page([], { radius: 90 }),
      frame('f', { shape: 'polaroid', box: box(0, 0, 200, 240) }),
    );
    expect(look).toMatchObject({
      card: { r: 6 },
      photo: { x: 12, y: 12, w: 176, h: 188, outline: { r: 0 } },
    });
  });

  it('is a closed path', () => {
    expect(outlinePath({ kind: 'rect', x: 1, y: 2, w: 10, h: 8, r: 0 })).toBe('M1 2h10v8h-10Z');
    expect(outlinePath({ kind: 'rect', x: 0, y: 0, w: 10, h: 8, r: 4 })).toBe(
      'M4 0h2a4 4 0 0 1 4 4v0a4 4 0 0 1 -4 4h-2a4 4 0 0 1 -4 -4v0a4 4 0 0 1 4 -4Z',
    );
  });
});

describe('a photo', () => {
  it('covers its area, however it is turned, zoomed and moved', () => {
    for (const rotation of [0, 30, 90, 200])
      for (const pan of [-3, 0, 1]) {
        const at = placement(1000, 500, 300, 200, { rotation, zoom: 1.3, panX: pan, panY: -pan });
        for (const [x, y] of [
          [0, 0],
          [300, 0],
          [0, 200],
          [300, 200],
        ] as const) {
          const dx = x - at.cx;
          const dy = y - at.cy;
          const along = dx * Math.cos(at.angle) + dy * Math.sin(at.angle);
          const across = dy * Math.cos(at.angle) - dx * Math.sin(at.angle);
          expect(Math.abs(along)).toBeLessThanOrEqual(500 * at.scale + 1e-6);
          expect(Math.abs(across)).toBeLessThanOrEqual(250 * at.scale + 1e-6);
        }
      }
    expect(placement(1000, 500, 200, 200, { zoom: 0.5 })).toMatchObject({
      scale: 0.4,
      rangeX: 100,
      rangeY: 0,
    });
  });

  it('follows the pointer as far as there is room', () => {
    expect(panned(1000, 500, 200, 200, {}, 50, 50)).toEqual({ panX: 0.5, panY: 0 });
    expect(panned(1000, 500, 200, 200, { rotation: 90 }, 0, 500)).toMatchObject({ panX: 1 });
  });

  it('keeps its adjustments for the next one, and its turn when it changes places', () => {
    const items = [frame('a', { image: photo }), frame('b', {}), { ...mosaic, id: 't' }];
    const [first] = setImage(page(items), 'a', 'q').items as FrameItem[];
    expect(first!.image).toEqual({
      media: 'q',
      zoom: 1,
      panX: 0,
      panY: 0,
      rotation: 0,
      adjust: { sepia: 1 },
    });
    const swapped = swapImages(page(items), 'a', 'b').items as FrameItem[];
    expect(swapped[0]).toEqual(frame('a', {}));
    expect(swapped[1]!.image).toEqual({ ...photo, zoom: 1, panX: 0 });
  });

  it('stays where a swap makes no sense', () => {
    const project = page([frame('a', { image: photo }), frame('b', { locked: true }), mosaic]);
    for (const other of ['a', 'b', 'm', 'none']) expect(swapImages(project, 'a', other)).toBe(project);
    expect(setImage(project, 'm', 'q')).toBe(project);
  });
});
