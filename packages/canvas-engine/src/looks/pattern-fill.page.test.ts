/*
 * Draws pages with pattern fills in a browser and checks the pixels and the SVG markup that come
 * out. Expected values are either worked out by hand, such as a tile's size or matrix, or taken
 * from a second drawing: a page against its reopened self, or the canvas against its own SVG.
 * Later tests share one record of dots, which a fill is made from and which also sits on objects
 * as `qtvStyles.patternFill`, where the SVG export finds it. Repeated pictures on outlines are
 * checked by measuring the stripes along a row of pixels.
 */
import { expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { difference, drawnSvg } from '../../testing/svg.ts';
import type { SceneCanvas } from '../contracts.ts';
import { Group, Path, Rect } from '../scene.ts';
import { heartPath, hexPath, starPath } from './motif-paths.ts';
import { makePatternFill, patternFillOf, patternSwatchSvg, patternTileSvg } from './pattern-fill.ts';
import { PATTERN_FILLS } from './pattern-presets.ts';

test.each(PATTERN_FILLS)('$name: a tile without gaps, in two colours, that grows', async ({ params }) => {
  const source = (await makePatternFill(params)).source as HTMLImageElement;
  const { width, height } = source;
  const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!;
  context.drawImage(source, 0, 0);
  const { data } = context.getImageData(0, 0, width, height);
  // One 32-bit number holds the four bytes of a pixel, so the set below counts distinct colours
  // and not distinct channel values.
  const pixels = new Uint32Array(data.buffer);
  // Alpha is the fourth byte of each pixel, at index 3, 7, 11 and so on. One clear pixel would
  // pull the minimum down and show as a gap between tiles.
  expect(Math.min(...data.filter((_value, index) => index % 4 === 3))).toBeGreaterThan(250);
  expect(new Set(pixels).size).toBeGreaterThan(1);
  // Bitmap sides are rounded to whole pixels, so the ratio is only near 2; one decimal allows a
  // deviation of 0.05.
  const larger = (await makePatternFill({ ...params, scale: 200 })).source as HTMLImageElement;
  expect(larger.width / width).toBeCloseTo(2, 1);
});

test('a fill is turned about its corner and drawn three pixels to the unit', async () => {
  const { patternTransform } = await makePatternFill({ kind: 'grid', rotation: 45 });
  // The cosine and the sine of 45° are equal, and a grid tile of 24 units becomes 72 pixels, so
  // one pixel covers 24 / 72 = 1/3 unit.
  const side = Math.SQRT1_2 / 3;
  expect(patternTransform!.map((value) => value.toFixed(6))).toEqual(
    [side, side, -side, side, 0, 0].map((value) => value.toFixed(6)),
  );
});

test('a new fill looks as it does when its page is opened again', async () => {
  // This fill holds a loaded picture, while the reopened page has to load its picture from the
  // stored form; smoothing that differs between the two would show at the edges of the waves.
  const fill = await makePatternFill({ kind: 'waves', color: '#000000', background: '#ffffff' });
  const { canvas } = await drawPage();
  canvas.add(new Rect({ left: 10, top: 20, width: 100, height: 50, strokeWidth: 0, fill }));
  canvas.renderAll();
  const before = canvas.getContext().getImageData(0, 0, 200, 100).data;
  const opened = await drawPage([rectangle({ fill: fill.toObject() })]);
  const after = opened.canvas.getContext().getImageData(0, 0, 200, 100).data;
  // The largest difference of a single channel counts, so one deviating pixel can't hide in an
  // average.
  expect(Math.max(...before.map((value, at) => Math.abs(value - after[at]!)))).toBeLessThan(10);
});

test('a tile of no size, and one that does not draw', async () => {
  // Sides are held at 1 px or more, because a canvas without width gives no picture that could be
  // loaded.
  const smallest = (await makePatternFill({ kind: 'dots', scale: 0.001 })).source as HTMLImageElement;
  expect(smallest.width).toBeGreaterThan(0);
  // XML forbids the null character, so the browser refuses the tile's SVG and the promise rejects
  // instead of giving an empty fill.
  await expect(makePatternFill({ kind: 'dots', color: '\u0000' })).rejects.toThrow(
    'pattern tile did not draw',
  );
});

test('a swatch shows the pattern at about half its size', () => {
  const grid = { kind: 'grid', color: '#111111', background: '#eeeeee' };
  const swatch = patternSwatchSvg(grid);
  expect(swatch).toMatch(
    /^<svg xmlns="http:\/\/www\.w3\.org\/2000\/svg" width="56" height="56" viewBox="0 0 56 56">/,
  );
  // A grid tile measures 24 units at scale 100, the default here, and a swatch takes 55% of that:
  // 24 × 0.55 = 13.2.
  expect(swatch).toContain('<pattern id="p" patternUnits="userSpaceOnUse" width="13.2" height="13.2"><rect');
  expect(patternSwatchSvg({ ...grid, rotation: 45 }, 20)).toContain(' patternTransform="rotate(45)">');
  // The resolution multiplies the outer size only, 24 × 2 = 48; the view box stays in object
  // units.
  expect(patternTileSvg(grid, 2)).toContain(' width="48" height="48" viewBox="0 0 24 24">');
});

/**
 * Large, turned dots make a tile that starts at the wrong corner or angle visible as a difference
 * between canvas and SVG.
 */
const dots = { kind: 'dots', color: '#c00000', background: '#ffffff', scale: 200, rotation: 30 };

test('an SVG holds the pattern as shapes, in the same place as on the canvas', async () => {
  const { canvas } = await drawPage();
  const fill = await makePatternFill(dots);
  const square = (left: number, qtvStyles?: object) =>
    Object.assign(new Rect({ left, top: 30, width: 90, height: 90, fill, strokeWidth: 0 }), { qtvStyles });
  // These squares have no record of their own and must find that of their group, which is also
  // squeezed to 0.8 of its width.
  const parts = new Group([square(160), square(270)], { scaleX: 0.8 });
  canvas.add(square(20, { patternFill: dots }), Object.assign(parts, { qtvStyles: { patternFill: dots } }));
  // The path's data is centred on 345, 345, far from where the object is placed, so its definition
  // must start from `pathOffset` and not from zero.
  const path = new Path('M 300 300 H 390 L 390 390 L 300 390 Z', {
    left: 20,
    top: 150,
    fill,
    strokeWidth: 0,
  });
  canvas.add(Object.assign(path, { fill: await makePatternFill(dots), qtvStyles: { patternFill: dots } }));
  canvas.renderAll();
  // The same object comes back, not a copy, found through the group.
  expect(patternFillOf(parts.item(0))).toBe(dots);
  expect(canvas.toSVG()).not.toContain('<image');
  expect(difference(canvas.getContext(), await drawnSvg(canvas))).toBeLessThan(0.5);
});

test('a pattern is as sharp in enlarged letters, and in its place below an outline', async () => {
  const fill = (await makePatternFill(dots)).toObject();
  const letters = {
    text: 'Wide',
    fontFamily: 'DejaVu Sans',
    fontWeight: 'bold',
    fontSize: 30,
    scaleX: 4,
    scaleY: 4,
  };
  // Letters of 30 px enlarged four times would show a blurred tile, and the wide outline would
  // show a wrong order of fill and stroke.
  const record = textbox({ ...letters, fill, strokeWidth: 20, qtvStyles: { patternFill: dots } });
  const { canvas } = await drawPage([record]);
  expect(difference(canvas.getContext(), await drawnSvg(canvas))).toBeLessThan(0.2);
});

// An empty kind and a missing record already count as no pattern in `patternFillOf`. An unknown
// kind passes there, and must still end as a picture.
test.each([{ patternFill: { kind: 'of tomorrow' } }, { patternFill: { kind: '' } }, {}])(
  'a pattern that is not drawn from a record stays a picture in SVG: %j',
  async (qtvStyles) => {
    const { canvas } = await drawPage();
    const fill = await makePatternFill(dots);
    canvas.add(Object.assign(new Rect({ width: 90, height: 90, fill }), { qtvStyles }));
    // A record describes the fill alone, so the same pattern on an outline is exported as a
    // picture even beside a valid record.
    canvas.add(
      Object.assign(new Rect({ width: 90, height: 90, stroke: fill }), { qtvStyles: { patternFill: dots } }),
    );
    expect(canvas.toSVG().match(/<image/g)).toHaveLength(2);
  },
);

/** Black and white stripes of 10 px each. */
function stripes(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 20, height: 20 });
  // Only the left half is painted, in the canvas's initial black; the right half stays clear and
  // takes the colour of the page.
  canvas.getContext('2d')!.fillRect(0, 0, 10, 20);
  return canvas.toDataURL();
}

/** How wide the stripes are that a row of the page shows. */
const stripeWidths = (canvas: SceneCanvas, row: number, from: number, to: number): number[] => {
  const isDark = Array.from({ length: to - from }, (_, x) => pixel(canvas, from + x, row)[0]! < 128);
  // An edge is a place that differs from its left neighbour; the first has none and is skipped.
  // Edges at 3, 13 and 23 give the widths 10 and 10, so stripes cut off by the ends of the range
  // are not measured.
  const edges = isDark.flatMap((dark, x) => (x && dark !== isDark[x - 1] ? [x] : []));
  return edges.slice(1).map((edge, index) => edge - edges[index]!);
};

test.each([
  ['a shape', rectangle({ strokeUniform: true, strokeWidth: 30 })],
  ['a shape whose outline is scaled', rectangle({ strokeUniform: false, strokeWidth: 30 })],
  ['a text', textbox({ text: '▬▬▬▬', fontFamily: 'DejaVu Sans', fontSize: 60, strokeWidth: 20, width: 300 })],
])('the picture on the outline of %s keeps its size when that is scaled', async (_name, record) => {
  const stroke = { type: 'pattern', source: stripes(), repeat: 'repeat' };
  // Unequal factors reveal a picture that is scaled along with its object, or by the wrong axis.
  const { canvas } = await drawPage([{ ...record, fill: '', stroke, scaleX: 2, scaleY: 1.5 }]);
  const row = record.type === 'rect' ? 30 : 65;
  const widths = stripeWidths(canvas, row, 40, 180);
  // The 140 px measured have room for 14 stripes. Without this check an empty list would pass the
  // loop below.
  expect(widths.length).toBeGreaterThan(8);
  for (const width of widths) expect(Math.abs(width - 10)).toBeLessThanOrEqual(1);
});

test('paths of the motifs', () => {
  // Ten points in all: the tip, a first inner corner and eight more. That corner lies 4.2 from the
  // centre, 0.42 of the radius, at 36° from the tip.
  expect(starPath(10, 10, 10)).toMatch(/^M10 0 L12\.469 6\.602( L\S+ \S+?){8}Z$/);
  // Corners lie at the radius of 2, with the sides upright at 2 × cos 30° = 1.732.
  expect(hexPath(0, 0, 2)).toBe('M1.732 1 L0 2 L-1.732 1 L-1.732 -1 L0 -2 L1.732 -1Z');
  expect(heartPath(0, 0, 10)).toBe('M0 9 C-12 1 -9 -9.5 0 -3.5 C9 -9.5 12 1 0 9Z');
});
