import { expect, test } from 'vitest';
import { fade, gradientLine, num, oppositeColour } from './maths.ts';

test.each([
  ['#00ff00', 0.25, 'rgba(0, 255, 0, 0.25)'],
  ['00FF00', -1, 'rgba(0, 255, 0, 0)'],
  ['#00ff00', 1, '#00ff00'],
  ['rgba(10,20,30,0.5)', 0.5, 'rgba(10, 20, 30, 0.25)'],
  ['rgb(10, 20, 30)', 0.5, 'rgba(10, 20, 30, 0.5)'],
  ['red', 0.5, 'red'],
  ['#abc', 0.5, '#abc'],
])('%s at opacity %s', (colour, opacity, faded) => expect(fade(colour, opacity)).toBe(faded));

test.each([
  [0, [200, 50, 0, 50]],
  [90, [100, 100, 100, 0]],
  [180, [0, 50, 200, 50]],
  [45.9, [170, 85, 30, 15]],
  [30, [186, 75, 14, 25]],
])('a gradient at %s degrees runs along %s', (angle, line) =>
  expect(Object.values(gradientLine(angle, 200, 100))).toEqual(line),
);

test.each([
  ['#ffffff', '#000000'],
  ['#fff', '#000000'],
  ['#123456', '#edcba9'],
  ['#f0f', '#00ff00'],
  ['rgb(0, 0, 0)', '#ffffff'],
  ['white', '#000000'],
  // Opposites that look alike give way to black or white.
  ['#808080', '#000000'],
  ['#707070', '#ffffff'],
])('what stands out from %s is %s', (background, colour) => expect(oppositeColour(background)).toBe(colour));

test('numbers in markup have at most three decimals', () => {
  expect([2, 2.5, 1 / 3, -0.0004].map(num)).toEqual(['2', '2.5', '0.333', '0']);
});
