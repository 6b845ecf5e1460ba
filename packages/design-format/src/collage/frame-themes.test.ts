import { expect, test } from 'vitest';
import { ALL_CHOICES, THEME_CHOICES } from './frame-themes.ts';
import { THEME_ROWS } from './frame-themes.table.ts';
import { poly, smooth } from './outline-kit.ts';

test('every choice of a theme is there once, and its outline lies in its box', () => {
  expect(THEME_CHOICES.map(({ choices }) => choices.length)).toEqual(
    THEME_ROWS.map(([, , choices]) => choices.length),
  );
  expect(new Set(ALL_CHOICES.map(({ id }) => id)).size).toBe(ALL_CHOICES.length);
  for (const { id, look } of ALL_CHOICES.filter((choice) => choice.look.path)) {
    const numbers = look.path!.match(/-?[\d.]+/g)!.map(Number);
    expect(look.path, id).not.toContain('NaN');
    // The handles of a curve may lie a little outside.
    expect(Math.max(...numbers), id).toBeLessThan(110);
  }
});

test('outlines turn clockwise, and keep the corners that are sharp', () => {
  expect(poly('0 0, 0 100, 100 100')).toBe('M 100 100 L 0 100 L 0 0 Z');
  const given = smooth('0 0*, 90 0, 60 60, 0 90');
  const turned = smooth('0 90, 60 60, 90 0, 0 0*');
  for (const path of [given, turned]) expect(path).toMatch(/ 0 0 0 0( Z| C)/);
});
