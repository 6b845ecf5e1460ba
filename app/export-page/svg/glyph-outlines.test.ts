/*
 * Sets one word with a real font and with a copy whose layout throws, then compares width and path
 * data.
 */
import fs from 'node:fs';
import { create, type Font } from 'fontkit';
import { expect, test } from 'vitest';
import { layoutRun, pathData } from './glyph-outlines.ts';

test('a font whose rules can’t be read still gives its letters, side by side', () => {
  const bytes = fs.readFileSync(new URL('../../../content/assets/fonts/lobster.ttf', import.meta.url));
  const font = create(bytes) as Font;
  // Inherits all but `layout`, so only the fallback in `glyphsOf` differs.
  const broken: Font = Object.create(font, {
    layout: {
      value: () => {
        throw new Error('Unknown version 12103');
      },
    },
  });
  const [whole, plain] = [font, broken].map((each) => layoutRun(each, 'AHA', 12.5, 300.25, { size: 37.5 }));
  // Zero digits allow ratios between 0.5 and 1.5, as the fallback doesn't kern.
  expect(plain!.advance / whole!.advance).toBeCloseTo(1, 0);
  expect(pathData(plain!).match(/M/g)).toHaveLength(pathData(whole!).match(/M/g)!.length);
  expect(pathData(plain!)).not.toMatch(/NaN|e-/);
});
