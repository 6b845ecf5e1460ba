/*
 * Draws a shield with a second outline inside it and a centred column of star, small line, fitted
 * main words and small line, then lists its variants. One ink colours both outlines, the star and
 * all the words, so a row that names a ground needs an ink that stands out from it.
 */
import { type Block, line, over, shield, star, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BROWN, CREAM, INK, NAVY, WHITE } from './colours.ts';

interface Crest {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
}

const WIDTH = 660;
const HEIGHT = WIDTH * 1.2;

/** A shield with a line along its edge and a star at its head. */
function draw({ top, main, bottom, fonts: [face, small], ink = NAVY, ground }: Crest): Block {
  // The inner shield is 52 narrower and 62 lower, which centred leaves 26 at each side and 31
  // above and below; the shift of 4 makes that 27 above and 35 below. It stays unfilled so that
  // the ground of the outer one shows.
  const edge = over(
    shield(WIDTH, HEIGHT, { fill: ground ?? null, stroke: line(ink, 12) }),
    shield(WIDTH - 52, HEIGHT - 62, { fill: null, stroke: line(ink, 3) }),
    { dy: -4 },
  );
  const words = [
    star(84, ink),
    text(top, small, { size: 54, track: 160, color: ink }),
    text(main, face, { fit: WIDTH * 0.78, color: ink, maxSize: 190 }),
    text(bottom, small, { size: 46, track: 140, color: ink }),
  ];
  // Lifts the column about 55 above the shield's middle. The shift does not count towards the
  // block's size, so the badge keeps the shield's box.
  return over(edge, vstack(words, { gap: 32 }), { dy: -HEIGHT * 0.07 });
}

export const crest = look(draw, [
  [
    'Crest Rowing',
    ['sport'],
    { top: 'NORTH LAKE', main: 'ROWING', bottom: 'CLUB', fonts: ['alfa-slab-one', 'league-spartan-800'] },
  ],
  [
    'Crest Academy',
    ['school', 'graduation'],
    {
      top: 'THE LITTLE',
      main: 'Academy',
      bottom: 'OF BAKING',
      fonts: ['playfair-900', 'jost-600'],
      ink: CREAM,
      ground: '#6d1f2f',
    },
  ],
  [
    'Crest Chess',
    ['sport', 'school'],
    {
      top: 'FRIDAY',
      main: 'CHESS',
      bottom: 'EVENING',
      fonts: ['cinzel-500', 'dm-sans-700'],
      ink: WHITE,
      ground: INK,
    },
  ],
  [
    'Crest Hunter',
    ['outdoors', 'funny'],
    {
      top: 'MUSHROOM',
      main: 'Hunter',
      bottom: 'EST. 1998',
      fonts: ['pirata-one', 'special-elite'],
      ink: BROWN,
      ground: CREAM,
    },
  ],
]);
