import { type Block, hstack, text, vrule, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, LINE, SOFT } from './colours.ts';

interface Divided {
  word: string;
  lines: string[];
  fonts: [main: string, small: string];
}

/** A word, an upright line, and what belongs to it. */
function draw({ word, lines, fonts: [face, small] }: Divided): Block {
  const left = text(word, face, { size: 130, color: INK });
  const right = vstack(
    lines.map((line) => text(line, small, { size: 44, color: SOFT })),
    { gap: 22, align: 'left' },
  );
  return hstack([left, vrule(Math.max(left.height, right.height) + 50, 3, LINE), right], { gap: 46 });
}

export const divided = look(draw, [
  [
    'Divider Date',
    ['invitation', 'wedding'],
    { word: '14', lines: ['September', 'at noon'], fonts: ['bodoni-500', 'dm-sans-400'] },
  ],
]);
