import fs from 'node:fs';
import path from 'node:path';
import { create, type Font } from 'fontkit';
import { expect, test } from 'vitest';
import { withMergedContours } from './merged-contours.ts';

const fileOf = (name: string): Buffer =>
  fs.readFileSync(path.join(import.meta.dirname, `../content/assets/fonts/${name}.ttf`));

test('letters whose parts overlap get one outline in their place, and all else of the font stays', () => {
  const file = fileOf('lora-700');
  const merged = withMergedContours(file);
  const [before, after] = [file, merged].map((bytes) => create(bytes) as Font) as [Font, Font];
  const contours = (font: Font, letter: string): number =>
    font.layout(letter).glyphs[0]!.path.commands.filter(({ command }) => command === 'moveTo').length;
  // A stroke through a stem, a hook at a foot, and a letter that needs nothing.
  const counted = ['Đ', 'ę', 'B'].map((letter) => [contours(before, letter), contours(after, letter)]);
  expect(counted).toEqual([
    [3, 2],
    [3, 2],
    [3, 3],
  ]);
  const words = 'AVATAR Đęłta, Øre & fi 1½';
  const [set, setAnew] = [before, after].map((font) => font.layout(words));
  expect(setAnew!.positions).toEqual(set!.positions);
  set!.glyphs.forEach((glyph, at) => {
    const sides = ({ minX, minY, maxX, maxY }: Font['bbox']): number[] => [minX, minY, maxX, maxY];
    const moved = sides(setAnew!.glyphs[at]!.bbox).map((side, index) => side - sides(glyph.bbox)[index]!);
    expect(Math.max(...moved.map(Math.abs)), String(glyph.id)).toBeLessThan(1);
  });
  expect(withMergedContours(merged).equals(merged)).toBe(true);
});

test('headings have no letters whose parts overlap', () => {
  const heading = fileOf('inter-700');
  expect(withMergedContours(heading).equals(heading)).toBe(true);
});
