import { type Block, line, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, ORANGE, YELLOW } from './colours.ts';

interface Blast {
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ink?: string;
  /** Of the outline and the hard shadow. */
  shade?: string;
  outline?: number;
}

/** Fat letters with an outline and a hard shadow, as in a comic. */
function draw({ main, sub, fonts: [face, small], ink = YELLOW, shade = BLACK, outline = 14 }: Blast): Block {
  const shadow = { color: shade, angle: 45, distance: 20, blur: 0 };
  const word = text(main, face, {
    fit: 760,
    color: ink,
    stroke: line(shade, outline),
    shadow,
    lineHeight: 1.1,
  });
  return vstack([word, sub && text(sub, small, { size: 62, track: 80, color: shade })], { gap: 52 });
}

export const blast = look(draw, [
  [
    'Blast Pow',
    ['funny', 'kids'],
    { main: 'POW!', sub: 'RIGHT IN THE FEELINGS', fonts: ['bangers', 'barlow-condensed-600'] },
  ],
  [
    'Blast Winner',
    ['congratulations', 'sport'],
    { main: 'WINNER', sub: 'AND STILL HUMBLE', fonts: ['luckiest-guy', 'poppins-800'], ink: ORANGE },
  ],
]);
