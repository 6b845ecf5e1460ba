import type { PictureClip, ShapeClip, TextClip, VideoClip } from '@vantelle/design-format/video/index';
import { newDrawing } from '@vantelle/design-format/video/index';
import { picture, shape, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { drawAt, textHeight } from './draw.ts';
import type { Context2D, HostPicture } from './host.ts';

const ALL = [0, 2400] as const;
const SIZE = { width: 100, height: 100 };

const canvas = (width: number, height: number): Context2D =>
  new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;

/** Red on its left half, blue on its right. */
function photo(width: number, height: number): HostPicture {
  const g = canvas(width, height);
  g.fillStyle = '#ff0000';
  g.fillRect(0, 0, width, height);
  g.fillStyle = '#0000ff';
  g.fillRect(width / 2, 0, width / 2, height);
  return { source: g.canvas, width, height };
}

const HOST = { family: () => 'sans-serif', picture: () => photo(200, 100) };

/** Draws clips, the first at the back, on a video of 100 × 100 pixels. */
function draw(clips: VideoClip[], { at = 0, scale = 1, host = HOST } = {}): Context2D {
  const tracks = clips.map((clip, index) => track('text', [clip], { id: `${index}` })).reverse();
  const media = [{ id: 'm', kind: 'image', source: 'library', ref: 'a.png' } as const];
  const g = canvas(100 * scale, 100 * scale);
  drawAt(g, video(tracks, { ...SIZE, background: '#ffffff', media }), at, host);
  return g;
}

const pixels = (g: Context2D): Uint8ClampedArray =>
  g.getImageData(0, 0, g.canvas.width, g.canvas.height).data;

/** The colour at a place, as "#rgb" of its strongest bits. */
const colour = (g: Context2D, x: number, y: number): string =>
  `#${[...g.getImageData(x, y, 1, 1).data.slice(0, 3)].map((value) => (value >> 4).toString(16)).join('')}`;

const box = (more: Partial<ShapeClip> = {}): ShapeClip =>
  shape('s', ALL, { x: 20, y: 20, width: 60, height: 60, ...more });
const image = (more: Partial<PictureClip> = {}): PictureClip =>
  picture('p', ALL, { kind: 'image', x: 0, y: 0, ...SIZE, ...more });
const words = (more: Partial<TextClip> = {}): TextClip =>
  text('t', ALL, { x: 0, y: 0, ...SIZE, text: 'Bread', size: 30, color: '#000000', ...more });

const wipe = { kind: 'wipe', duration: 100 } as const;

test.each<[string, VideoClip[], number, Record<string, string>]>([
  ['an empty video', [], 0, { '0 0': '#fff', '99 99': '#fff' }],
  [
    'a clip in front of another',
    [box(), box({ fill: '#00ff00', x: 50 })],
    0,
    { '30 50': '#f00', '60 50': '#0f0' },
  ],
  [
    'a clip that is turned',
    [box({ height: 10, y: 45, rotation: 90 })],
    0,
    { '50 25': '#f00', '25 50': '#fff' },
  ],
  [
    'half of a clip',
    [box({ transition: { ...wipe, direction: 'left' } })],
    50,
    { '30 50': '#f00', '70 50': '#fff' },
  ],
  ['a clip that is gone', [box({ opacity: 0 })], 0, { '50 50': '#fff' }],
  ['colours that multiply', [box(), box({ fill: '#00ff00', blend: 'multiply' })], 0, { '50 50': '#000' }],
  ['a path without data', [box({ shape: 'path' })], 0, { '50 50': '#f00', '22 22': '#fff' }],
  ['a colour that is none', [box({ fill2: 'nonsense' })], 0, { '50 50': '#f00' }],
  ['a photo that covers', [image()], 0, { '20 5': '#f00', '80 95': '#00f' }],
  ['a photo that is mirrored', [image({ flipX: true })], 0, { '20 5': '#00f' }],
  ['a whole photo', [image({ fit: 'contain' })], 0, { '20 5': '#fff', '20 50': '#f00', '80 50': '#00f' }],
  ['a part of a photo', [image({ crop: { x: 0.5, y: 0, width: 0.5, height: 1 } })], 0, { '5 50': '#00f' }],
])('%s', (_name, clips, at, places) => {
  const g = draw(clips, { at });
  for (const [place, expected] of Object.entries(places)) {
    const [x, y] = place.split(' ').map(Number);
    expect(`${place} ${colour(g, x!, y!)}`).toBe(`${place} ${expected}`);
  }
});

test('a preview looks like the file: shadows, glows and blurs grow with the canvas', () => {
  const shadow = { color: '#000000', blur: 6, x: 12, y: 8 };
  const looks: VideoClip[] = [
    box({ shadow, rotation: 40, width: 30 }),
    box({ effects: { blur: 5 } }),
    words({
      shadow,
      glow: { color: '#ff0000', blur: 10 },
      background: { color: '#ffff00', padding: 4, radius: 5 },
    }),
    words({ emphasis: { preset: 'glow', intensity: 100, cycle: 100, repeat: 'fill', easing: 'linear' } }),
  ];
  for (const clip of looks) {
    const [small, large] = [2, 8].map((scale) => draw([clip], { at: 50, scale }));
    const shrunk = canvas(200, 200);
    shrunk.imageSmoothingQuality = 'high';
    shrunk.drawImage(large!.canvas, 0, 0, 200, 200);
    const other = pixels(shrunk);
    const far = pixels(small!).filter((value, at) => Math.abs(value - other[at]!) > 40).length;
    expect(far / other.length).toBeLessThan(0.01);
  }
});

test('a clip looks the same while it is uncovered as when it is there, shadow and all', () => {
  const clip = box({
    width: 40,
    height: 30,
    rotation: 90,
    flipX: true,
    shadow: { color: '#000000', blur: 0, x: 15, y: 0 },
  });
  const motion = { preset: 'revealCircle', duration: 100, delay: 0, easing: 'linear' } as const;
  const [here, coming] = [clip, { ...clip, in: motion }].map((each) => draw([each], { at: 99 }));
  const other = pixels(coming!);
  expect(pixels(here!).filter((value, at) => Math.abs(value - other[at]!) > 60).length).toBeLessThan(200);
});

/** How far to the right and to the left something is drawn. */
function reach(g: Context2D): [left: number, right: number] {
  const { width } = g.canvas;
  const data = pixels(g);
  const columns = Array.from({ length: width }, (_, x) => x).filter((x) =>
    Array.from({ length: g.canvas.height }, (_, y) => data[4 * (y * width + x)]!).some((red) => red < 128),
  );
  return [columns[0] ?? -1, columns.at(-1) ?? -1];
}

test('letters come one by one at the places that they keep, from the right in Arabic', () => {
  const motion = { preset: 'typewriter', duration: 100, delay: 0, easing: 'linear' } as const;
  for (const [content, side] of [
    ['Bread', 0],
    ['مرحبا', 1],
  ] as const) {
    const [part, whole] = [50, 100].map((at) =>
      reach(draw([words({ text: content, in: motion })], { at, scale: 4 })),
    );
    expect(Math.abs(part![side] - whole![side])).toBeLessThan(8);
    expect(Math.abs(part![1 - side]! - whole![1 - side]!)).toBeGreaterThan(40);
  }
});

test('justified words reach both sides, but for the last line, and lines don’t break anew while letters spread', () => {
  const clip = words({ text: 'a bb cc dd ee', size: 20, align: 'justify', width: 90 });
  const [left, right] = reach(draw([clip]));
  expect([left < 4, right > 84 && right < 92]).toEqual([true, true]);
  expect(textHeight(canvas(1, 1), clip, 'sans-serif')).toBeCloseTo(44);
  const spread = { preset: 'tracking', duration: 100, delay: 0, easing: 'linear' } as const;
  const one = words({ text: 'aa bb', size: 20, align: 'left', in: spread });
  const rows = draw([one], { at: 30 });
  expect(
    pixels(rows)
      .slice(4 * 100 * 65)
      .every((value) => value > 200),
  ).toBe(true);
});

test('Japanese words stay in their box, but for stored lines, and Arabic paragraphs end on the left', () => {
  const plain = { size: 20, align: 'justify', width: 90 } as const;
  const g = canvas(1, 1);
  g.font = '20px sans-serif';
  const width = 4.5 * g.measureText('あ').width;
  const japanese = words({ ...plain, text: 'ありがとうございます', width });
  expect(textHeight(canvas(1, 1), japanese, 'sans-serif')).toBeCloseTo(66);
  const motion = { preset: 'typewriter', duration: 100, delay: 0, easing: 'linear' } as const;
  const typed = draw([{ ...japanese, in: motion }], { at: 95 });
  expect(pixels(typed)).toEqual(pixels(draw([{ ...japanese, text: 'ありがとうございま' }])));
  expect(reach(draw([words({ ...plain, text: '12 سلام' })]))[1]).toBeGreaterThan(84);
  const stored = draw([{ ...japanese, align: 'left', height: 22 }]);
  expect(reach(stored)[1]).toBeGreaterThan(93);
});

test('a double name that is too wide breaks behind its hyphen, but for stored lines', () => {
  const g = canvas(1, 1);
  g.font = '10px sans-serif';
  const { width } = g.measureText('Lüdenscheidt');
  const name = words({ text: 'Müller-Lüdenscheidt', size: 10, weight: 400, align: 'left', width });
  expect(textHeight(g, name, 'sans-serif')).toBeCloseTo(22);
  const [broken, stored] = [22, 11].map((height) => reach(draw([{ ...name, height }]))[1]);
  expect([broken! <= width, stored! > width]).toEqual([true, true]);
});

test('see-through strokes of a drawing don’t darken each other where they cross', () => {
  const settings = { size: 20, color: '#000000', opacity: 0.5 };
  const line = (x1: number, y1: number, x2: number, y2: number) =>
    newDrawing(
      {
        pen: 'pen',
        settings,
        pts: [
          { x: x1, y: y1 },
          { x: x2, y: y2 },
        ],
      },
      'd',
      0,
    ).strokes[0]!;
  const strokes = [line(10, 50, 90, 50), line(50, 10, 50, 90)];
  const view = { x: 0, y: 0, ...SIZE };
  const drawing = box({ x: 0, y: 0, ...SIZE, shape: 'drawing', view, strokes });
  const g = draw([drawing]);
  expect([colour(g, 50, 50), colour(g, 20, 50), colour(g, 20, 20)]).toEqual(['#777', '#777', '#fff']);
});

test('what is drawn last over much shading with a crayon shows', () => {
  const settings = { size: 4, color: '#000000', opacity: 1 };
  const pts = Array.from({ length: 1200 }, (_, at) => ({
    x: 50 + 40 * Math.cos((at * Math.PI) / 20),
    y: at / 12,
  }));
  const shading = newDrawing({ pen: 'crayon', settings, pts }, 'd', 0).strokes[0]!;
  const last = { ...shading, d: 'M 0 50 L 99 50', color: '#ff0000', width: 20, filled: false };
  const view = { x: 0, y: 0, ...SIZE };
  const strokes = [...Array<typeof shading>(30).fill(shading), last];
  const g = draw([box({ x: 0, y: 0, ...SIZE, shape: 'drawing', view, strokes })]);
  expect(colour(g, 50, 50)).toBe('#f00');
});
