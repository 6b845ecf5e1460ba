/*
 * Draws a double-edged oval round three centred lines: a small one between two stars, the main
 * words fitted to a width, and another small one. Only the main words adapt to their length; the
 * first and last lines have fixed sizes and need wording that fits the curve.
 */
import { type Block, ellipse, hstack, line, over, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CREAM, GREEN, NAVY, RED, TEAL } from './colours.ts';

interface Oval {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
}

const WIDTH = 860;
const HEIGHT = 540;

/** An oval with stars beside its first line. */
function draw({ top, main, bottom, fonts: [face, small], ink = NAVY, ground }: Oval): Block {
  // The inner oval is 44 smaller both ways, so it runs 22 inside the outer one all round. Only the
  // outer one takes the ground, and without a ground it is an outline.
  const edge = over(
    ellipse(WIDTH, HEIGHT, { fill: ground ?? null, stroke: line(ink, 10) }),
    ellipse(WIDTH - 44, HEIGHT - 44, { fill: null, stroke: line(ink, 3) }),
  );
  // Equal stars at both ends keep the words in the middle of the row, and the row's default
  // alignment sets the stars at half the height of the letters.
  const first = [star(34, ink), text(top, small, { size: 46, track: 140, color: ink }), star(34, ink)];
  const words = [
    hstack(first, { gap: 22 }),
    text(main, face, { fit: WIDTH * 0.72, color: ink, maxSize: 200 }),
    text(bottom, small, { size: 44, track: 140, color: ink }),
  ];
  // The column is centred on the oval without a shift, unlike the crest's.
  return over(edge, vstack(words, { gap: 30 }));
}

export const oval = look(draw, [
  [
    'Oval Navy',
    ['shop', 'food'],
    {
      top: 'CATCH OF THE DAY',
      main: 'Fish & Chips',
      bottom: 'WITH A SEA VIEW',
      fonts: ['abril-fatface', 'barlow-condensed-600'],
    },
  ],
  [
    'Oval Green',
    ['garden', 'food'],
    {
      top: 'FRESH FROM THE',
      main: 'Farm',
      bottom: 'EGGS, MILK & HONEY',
      fonts: ['caprasimo', 'league-spartan-800'],
      ink: GREEN,
      ground: CREAM,
    },
  ],
  [
    'Oval Red',
    ['food', 'open'],
    {
      top: 'COME HUNGRY',
      main: 'Pizzeria',
      bottom: 'WOOD-FIRED',
      fonts: ['shrikhand', 'bebas-neue'],
      ink: RED,
    },
  ],
  [
    'Oval Teal',
    ['home', 'welcome'],
    {
      top: 'SEA BREEZE',
      main: 'Beach House',
      bottom: 'SHOES OFF, PLEASE',
      fonts: ['pacifico', 'quicksand-500'],
      ink: TEAL,
    },
  ],
]);
