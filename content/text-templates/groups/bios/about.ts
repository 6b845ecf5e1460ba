/*
 * Stacks a heading, a short coloured bar and a wrapped paragraph, all against the left edge. Text
 * sizes are fixed, so a longer heading makes the block wider instead of smaller, while the body
 * wraps at 660. The accent colours only the bar.
 */
import { balanced, type Block, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, GREEN, GREY, INK, PLUM } from './colours.ts';

interface About {
  head: string;
  body: string;
  fonts: [head: string, body: string];
  accent?: string;
}

/** A heading, a short bar, and a few sentences. */
function draw({ head, body, fonts: [face, small], accent = CLAY }: About): Block {
  const words = [
    text(head, face, { size: 110, color: INK }),
    rule(110, 8, accent),
    balanced(body, small, { size: 40, wrap: 660, align: 'left', lineHeight: 1.3, color: GREY }),
  ];
  // One gap per space between the three blocks: 34 above the bar and 40 below it. This align lines
  // up the blocks, while the one given to balanced lines up the rows within the paragraph.
  return vstack(words, { gap: [34, 40], align: 'left' });
}

export const about = look(draw, [
  [
    'About Me',
    ['about', 'social'],
    {
      head: 'Hi, I’m Nora',
      body: 'I paint small houses on large walls. When I don’t, I am looking for my keys.',
      fonts: ['dm-serif-display', 'dm-sans-400'],
    },
  ],
  [
    'About Us',
    ['about', 'shop'],
    {
      head: 'About us',
      body: 'Two sisters, one oven and a recipe that our grandmother never wrote down.',
      fonts: ['caprasimo', 'quicksand-500'],
      accent: GREEN,
    },
  ],
  [
    'About The Maker',
    ['about', 'handmade'],
    {
      head: 'The maker',
      body: 'Every bowl is thrown, glazed and fired by hand, so no two of them are alike.',
      fonts: ['prata', 'jost-300'],
      accent: PLUM,
    },
  ],
]);
