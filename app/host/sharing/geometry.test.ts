/*
 * Pins down where elements lie on a page and how their colours, outlines, shadows, filters and
 * fonts are told to a browser. The geometry cases go from an element to its box, and from a box to
 * the whole pixels it covers. The paint and filter cases pass 2 as the multiplier, so expected
 * lengths are the given ones times 2 and, where it counts, times the element's own scale.
 */
import { expect, test } from 'vitest';
import { boxOf, coverOnPage, rounded } from './geometry.ts';
import { colorAlpha, fillFor, genericFallback, hexColor, shadowFor, strokeFor } from './paint.ts';
import { filtersFor } from './photo-filters.ts';

test.each([
  [
    'turned about its centre',
    { left: 100, top: 100, width: 40, height: 20, originX: 'center', originY: 'center', angle: 90 },
    [110, 80, 40, 20, 90],
  ],
  [
    'scaled with its outline',
    { left: 100, top: 50, strokeWidth: 5, scaleX: 2, scaleY: 2 },
    [105, 55, 400, 80, 0],
  ],
  [
    'with an outline that stays',
    { left: 100, top: 50, strokeWidth: 4, strokeUniform: true, scaleX: 3, scaleY: 3 },
    [102, 52, 600, 120, 0],
  ],
  [
    'centred, whatever its outline',
    { left: 300, top: 300, height: 100, strokeWidth: 10, originX: 'center', originY: 'center' },
    [200, 250, 200, 100, 0],
  ],
  [
    'a picture, which has no outline of its own',
    { type: 'image', left: 200, top: 500 },
    [200, 500, 200, 40, 0],
  ],
])('an element has its place on the page: %s', (_case, element, place) => {
  // The case is spread last, so its own type, width or height replaces these.
  const { x, y, w, h, angle } = boxOf({ type: 'textbox', width: 200, height: 40, ...element });
  // Sines and cosines leave tiny remainders, which rounding to hundredths takes away before the
  // exact comparison.
  expect([x, y, w, h, angle].map(rounded)).toEqual(place);
});

// The first box turns to the left of its corner, so it spans 50 to 100 across and 100 to 200 down.
// The second loses the 20 pixels beyond each of two edges; the third begins past the right edge
// and covers nothing.
test.each([
  [
    { x: 100, y: 100, w: 100, h: 50, angle: 90 },
    { x: 50, y: 100, w: 50, h: 100 },
  ],
  [
    { x: -20, y: -20, w: 100, h: 100, angle: 0 },
    { x: 0, y: 0, w: 80, h: 80 },
  ],
  [{ x: 2000, y: 0, w: 10, h: 10, angle: 0 }, null],
])('%o covers %o of a page', (box, cover) => {
  expect(coverOnPage(box, { width: 1000, height: 1000 })).toEqual(cover);
});

// A channel of 300 is held at 255, and the hex pair 80 is 128 of 255. `constructor` is a name that
// plain objects inherit, so a bare lookup in a table of colours would find something.
test.each([
  ['rgb(255, 0, 300)', '#ff00ff', 1],
  [' #ABC', '#aabbcc', 1],
  ['#33669980', '#336699', 128 / 255],
  ['rgba(51, 102, 153, 0.5)', '#336699', 0.5],
  ['transparent', null, 1],
  ['constructor', null, 1],
  [{ type: 'linear' }, null, 1],
])('the colour %o is %s with the opacity %d', (given, colour, alpha) => {
  expect([hexColor(given), colorAlpha(given)]).toEqual([colour, alpha]);
});

test('a text’s paint is told in the lengths that the browser lays it out in', () => {
  const type = 'textbox';
  // The stops are given in reverse on purpose of the check below: they must come out by offset,
  // with the one at 0 as the plain colour. The offset of 5 joins the coordinates before the
  // doubling: (0 + 5) * 2 = 10 and (600 + 5) * 2 = 1210.
  const gradient = {
    type: 'linear',
    coords: { x1: 0, y1: 0, x2: 600, y2: 0 },
    offsetX: 5,
    colorStops: [
      { offset: 1, color: '#0000ff' },
      { offset: 0, color: 'rgba(255,0,0,0.5)' },
    ],
  };
  const filled = fillFor({ type, fill: gradient }, 2);
  expect(filled).toMatchObject({ color: '#ff0000', fill: { x1: 10, x2: 1210 }, pattern: null });
  expect(filled.fill).toHaveProperty('stops', [
    { offset: 0, color: '#ff0000', alpha: 0.5 },
    { offset: 1, color: '#0000ff', alpha: 1 },
  ]);
  const pattern = { type: 'pattern', source: 'assets/a.png', offsetX: 2, offsetY: 3 };
  expect(fillFor({ type, fill: pattern }, 2).pattern).toMatchObject({
    repeat: 'repeat',
    x: 4,
    y: 6,
    scale: 2,
  });
  const shadow = { color: 'rgba(0,0,0,0.5)', blur: 6, offsetX: 3, offsetY: 4 };
  // Scale and multiplier both count here: the outline is 9 * 2 * 2 = 36 and the blur 6 * 2 * 2 =
  // 24.
  const worn = { type, scaleX: 2, scaleY: 2, stroke: 'white', strokeWidth: 9, paintFirst: 'stroke', shadow };
  const outline = strokeFor(worn, 2);
  const cast = shadowFor(worn, 2);
  expect(outline).toEqual({ color: '#ffffff', alpha: 1, width: 36, first: true, join: 'miter' });
  expect(cast).toEqual({ color: '#000000', alpha: 0.5, blur: 24, x: 12, y: 16, stroke: false });
});

test('a photo’s filters go along, and those that can’t are named', () => {
  // A brightness of 0 changes nothing and appears in neither list, as does the null; a contrast of
  // 3 is held at 1.
  const filters = [
    { type: 'Brightness', brightness: 0 },
    { type: 'Contrast', contrast: 3 },
    { type: 'BlendColor', color: '#ff00ff', alpha: 0.5 },
    { type: 'ImageStroke', stroke: '#ffffff', strokeWidth: 10 },
    ...[{ type: 'BlendImage' }, { type: 'Noise' }, null],
  ];
  // The outline stays 10 wide, as the scale of 0.5 and the multiplier of 2 cancel out.
  expect(filtersFor({ type: 'image', scaleX: 0.5, filters }, 2)).toEqual({
    filters: [
      { type: 'contrast', value: 1 },
      { type: 'tint', color: '#ff00ff', mode: 'multiply', alpha: 0.5 },
      { type: 'outline', color: '#ffffff', width: 10 },
    ],
    skipped: ['a blended second picture', 'a Noise effect'],
  });
});

// The family's own name outweighs a generic one listed after it, as the first two cases show.
test.each([
  [['Great Vibes Script', 'sans-serif'], 'cursive'],
  [['Open Sans', 'serif'], 'sans-serif'],
  [['Playfair Display'], 'serif'],
  [['Courier New'], 'monospace'],
])('%o is stood in for by %s', (names, generic) => {
  expect(genericFallback(names)).toBe(generic);
});
