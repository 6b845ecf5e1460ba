import { type Block, gap, hstack, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, LINE, SOFT } from './colours.ts';

interface Card {
  name: string;
  left: string;
  right: string;
  fonts: [name: string, small: string];
}

const WIDTH = 720;

/** A name above a line, with one detail at each end. */
function draw({ name, left, right, fonts: [face, small] }: Card): Block {
  const [start, end] = [left, right].map((word) => text(word, small, { size: 38, color: SOFT }));
  const room = Math.max(30, WIDTH - start!.width - end!.width);
  const details = hstack([start, gap(room), end], { align: 'baseline' });
  return vstack([text(name, face, { size: 100, color: INK }), rule(WIDTH, 3, LINE), details], {
    gap: [38, 34],
    align: 'left',
  });
}

export const card = look(draw, [
  [
    'Card Name',
    ['business', 'contact'],
    {
      name: 'Ruth Ekholm',
      left: 'Architect',
      right: 'Houses that breathe',
      fonts: ['montserrat-600', 'montserrat-400'],
    },
  ],
  [
    'Card Serif',
    ['business', 'contact'],
    {
      name: 'Henry Vale',
      left: 'Bookbinder',
      right: 'by hand, since 1988',
      fonts: ['bodoni-500', 'lora-italic'],
    },
  ],
  [
    'Card Slim',
    ['music', 'contact'],
    {
      name: 'Iris Okafor',
      left: 'Cello',
      right: 'lessons & concerts',
      fonts: ['raleway-300', 'raleway-300'],
    },
  ],
]);
