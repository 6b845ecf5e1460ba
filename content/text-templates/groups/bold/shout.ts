/*
 * Stacks a big word, a black bar and a smaller line. The word is built first because the other two
 * take their width from it.
 */
import { type Block, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, PINK, RED } from './colours.ts';

interface Shout {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  accent?: string;
}

/** One word, a bar, and what there is to add. */
function draw({ main, sub, fonts: [face, small], accent = RED }: Shout): Block {
  const word = text(main, face, { fit: 760, maxSize: 420, color: accent });
  // The word's own width is used, not 760, since the cap of 420 can leave a short word narrower.
  // The bar then still ends where the letters do.
  const bar = rect(word.width, 24, { fill: BLACK });
  return vstack([word, bar, text(sub, small, { fit: word.width, color: BLACK, maxSize: 90 })], { gap: 34 });
}

export const shout = look(draw, [
  [
    'Shout Wow',
    ['congratulations', 'thank you'],
    { main: 'WOW!', sub: 'YOU REALLY DID IT', fonts: ['chango', 'poppins-800'], accent: PINK },
  ],
  [
    'Shout Yes',
    ['wedding', 'love'],
    { main: 'YES!', sub: 'WE ARE GETTING MARRIED', fonts: ['bowlby-one', 'barlow-condensed-600'] },
  ],
  [
    'Shout Now',
    ['motivation', 'quote'],
    { main: 'NOW', sub: 'IS A GOOD TIME TO START', fonts: ['rubik-mono-one', 'oswald-700'], accent: BLUE },
  ],
]);
