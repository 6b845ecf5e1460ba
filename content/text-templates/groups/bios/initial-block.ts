/*
 * Draws a coloured square holding the first letter of a name, with the name and role stacked to
 * its right. The letter is cut from the name, so a look supplies the name once and the two can't
 * disagree.
 */
import { type Block, hstack, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, CLAY, GREEN, GREY, INK, WHITE } from './colours.ts';

interface InitialBlock {
  name: string;
  role: string;
  fonts: [name: string, small: string];
  ground: string;
}

/** The first letter on a square, and the name beside it. */
function draw({ name, role, fonts: [face, small], ground }: InitialBlock): Block {
  // 'Olivia Hart' gives 'O'. The slice takes one UTF-16 unit, so a name should begin with a plain
  // letter.
  const letter = text(name.slice(0, 1), face, { size: 150, color: WHITE });
  const words = [
    text(name, face, { size: 92, color: INK }),
    text(role, small, { size: 40, track: 100, color: GREY }),
  ];
  // The square keeps its 210 whatever the letter's width.
  const square = over(rect(210, 210, { fill: ground, radius: 16 }), letter);
  return hstack([square, vstack(words, { gap: 30, align: 'left' })], { gap: 44 });
}

export const initialBlock = look(draw, [
  [
    'Initial Block Olivia',
    ['business', 'about'],
    { name: 'Olivia Hart', role: 'INTERIORS', fonts: ['bodoni-500', 'tenor-sans'], ground: CLAY },
  ],
  [
    'Initial Block Nathan',
    ['business', 'sport'],
    {
      name: 'Nathan Cole',
      role: 'PERSONAL TRAINER',
      fonts: ['archivo-black', 'barlow-condensed-600'],
      ground: BLUE,
    },
  ],
  [
    'Initial Block Felix',
    ['business', 'kids'],
    { name: 'Felix & Co.', role: 'WOODEN TOYS', fonts: ['fredoka-600', 'fredoka-600'], ground: GREEN },
  ],
]);
