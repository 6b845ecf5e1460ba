/*
 * Checks the scale arithmetic by worked numbers: which step the main ticks take, when fine ticks
 * appear, and how a guide's place is rounded and clamped.
 */
import { expect, test } from 'vitest';
import { ticksOf, tidyGuide } from './ruler-scale.ts';

// At 220 pixels to the centimetre, 0.25 is the first step of at least 50 pixels (55), and its five
// parts are 11 apart.
test.each([
  ['in', 60, 0, 100, ['0', '1', '2'], 60 / 8],
  ['in', 210, 0, 100, ['0', '0.25', '0.5'], 210 / 8],
  ['cm', 220, -300, 100, ['1.25', '1.5', '1.75', '2'], 11],
  ['px', 0.4, 20, 100, ['-200', '0', '200'], 8],
] as const)('a ruler in %s has main ticks far enough apart', (unit, scale, start, length, labels, fine) => {
  const ticks = ticksOf(unit, scale, start, length);
  expect(ticks.flatMap(({ label }) => label ?? []).slice(0, labels.length)).toEqual(labels);
  expect(ticks[1]!.at - ticks[0]!.at).toBeCloseTo(fine);
});

test('fine ticks that would be too near are left out, and the middle one is longer', () => {
  expect(ticksOf('px', 0.003, 0, 100).every(({ kind }) => kind === 'major')).toBe(true);
  expect(ticksOf('in', 60, 0, 10).map(({ kind }) => kind)[4]).toBe('half');
});

test('a guide lands where its unit reads well, and on the page', () => {
  // 449 / 300 is nearly 24 sixteenths of an inch, which is 450 pixels.
  expect(tidyGuide(449, { unit: 'in', perPx: 1 / 300 }, 1500)).toBe(450);
  expect(tidyGuide(1499.9, { unit: 'px', perPx: 1 }, 1499.5)).toBe(1499.5);
});
