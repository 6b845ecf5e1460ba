import { expect, test } from 'vitest';
import { realUnits } from '../../../../controls/words-and-numbers/real-units.ts';
import { safeMargin } from './safe-margin.ts';

test('a safe margin is a quarter of an inch on paper, and a share of a screen', () => {
  const paper = { width: 2550, height: 3300, print: { width: 8.5, height: 11, unit: 'in' as const } };
  const screen = { width: 1080, height: 1920 };
  expect([safeMargin(paper, realUnits(paper)), safeMargin(screen, realUnits(screen))]).toEqual([
    { v: [75, 2475], h: [75, 3225] },
    { v: [54, 1026], h: [96, 1824] },
  ]);
});
