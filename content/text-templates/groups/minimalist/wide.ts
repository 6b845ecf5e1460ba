import { type Block, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, SOFT } from './colours.ts';

interface Wide {
  main: string;
  sub: string;
  font: string;
  track?: number;
}

/** Small capitals with much room between them. */
const draw = ({ main, sub, font, track = 520 }: Wide): Block =>
  vstack(
    [
      text(main, font, { size: 64, track, color: INK }),
      text(sub, font, { size: 32, track: track * 0.5, color: SOFT }),
    ],
    { gap: 48 },
  );

export const wide = look(draw, [
  ['Wide Atelier', ['art', 'shop'], { main: 'ATELIER', sub: 'UP THE BACK STAIRS', font: 'tenor-sans' }],
  ['Wide Quiet', ['wellness', 'quote'], { main: 'QUIET', sub: 'PLEASE, THANK YOU', font: 'jost-300' }],
  ['Wide Nord', ['travel', 'shop'], { main: 'NORTH', sub: 'WOOL & WEATHER', font: 'montserrat-400' }],
]);
