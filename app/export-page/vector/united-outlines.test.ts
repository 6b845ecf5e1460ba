import { expect, test } from 'vitest';
import type { PathCommand } from '../svg/glyph-outlines.ts';
import { uniteLetter } from './united-outlines.ts';

test('a letter keeps its single lines, which have no area to unite', () => {
  const line: PathCommand[] = [
    { type: 'M', x: 0, y: 20 },
    { type: 'L', x: 0, y: 80 },
  ];
  const dot: PathCommand[] = [
    { type: 'M', x: 0, y: 0 },
    { type: 'L', x: 5, y: 0 },
    { type: 'L', x: 5, y: 5 },
  ];
  const areasOnly = (data: string): string =>
    data
      .split(/(?=M)/)
      .filter((part) => part.split('L').length > 2)
      .join('');
  const unite = uniteLetter(areasOnly);
  expect(unite([...line, ...dot])).toEqual([...line, ...dot]);
  expect(unite(dot)).toHaveLength(3);
});
