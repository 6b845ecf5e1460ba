/*
 * Checks the pure colour, stop and angle helpers with fixed inputs and exact results. The cases
 * sit at the edges: channels over 255, full transparency, missing fields, too few stops and angles
 * past a half turn.
 */
import { expect, test } from 'vitest';
import { blend, cssAngle, engineAngle, hex, tidyAngle, tidyStops } from './colour.ts';

test.each([
  ['#ABC', '#aabbcc'],
  [' #12AB34 ', '#12ab34'],
  ['rgb(300, 0, 0)', '#ff0000'],
  ['rgba(1 2 3 / 0.5)', '#010203'],
  ['rgba(0, 0, 0, 0)', null],
  ['rgba(0, 0, 0, 0.0)', null],
  ['rgb(10%, 0%, 0%)', null],
  ['#12ab34ff', null],
  ['red', null],
  [{ type: 'linear' }, null],
])('the colour text of %o is %s', (value, colour) => {
  expect(hex(value)).toBe(colour);
});

test('blending goes channel by channel, and what is no colour counts as black', () => {
  // Red goes 255 to 191.25, rounded to 191 (bf), and blue 0 to 63.75, rounded to 64 (40).
  expect(blend('#ff0000', '0000FF', 0.25)).toBe('#bf0040');
  expect(blend('red', '#ffffff', 0.5)).toBe('#808080');
});

test('tidy stops are sorted, inside their limits, and at least two', () => {
  // The stop without a colour is dropped, and a missing position becomes 0.
  expect(tidyStops([{ pos: 120, color: '#fff', opacity: 3 }, { color: '#000' }, { pos: 50 }])).toEqual([
    { pos: 0, color: '#000', opacity: 1 },
    { pos: 100, color: '#fff', opacity: 1 },
  ]);
  // A single stop gives its colour to both ends, and its own position 30 is lost.
  expect(tidyStops([{ pos: 30, color: '#123456' }]).map(({ pos, color }) => [pos, color])).toEqual([
    [0, '#123456'],
    [100, '#123456'],
  ]);
  expect(tidyStops([]).map((stop) => stop.color)).toEqual(['#000000', '#ffffff']);
});

test('angles turn between the canvas engine and the style sheet, and back', () => {
  expect([0, 90, 180, 270, 359].map(cssAngle)).toEqual([-90, 0, 90, 180, -91]);
  expect([0, 45, 90, 180, 270, 359].map((angle) => engineAngle(cssAngle(angle)))).toEqual([
    0, 45, 90, 180, 270, 359,
  ]);
  // Math.round(-0.4) is -0, which adding 360 turns into a plain 0.
  expect([181, -180, 540, -0.4].map(tidyAngle)).toEqual([-179, 180, 180, 0]);
});
