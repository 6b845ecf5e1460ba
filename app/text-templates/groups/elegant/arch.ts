/*
 * Draws three pieces of text inside a tall double frame with round ends. The frame has a fixed
 * size, and the main words are scaled to its width while the small lines keep theirs. Ink colours
 * the main words, and the accent colours both the frame lines and the small text. The table
 * supplies the occasions.
 */
import { type Block, line, over, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, IVORY, ROSE } from './colours.ts';

interface Arch {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  accent?: string;
  /**
   * Left out, the frame stays empty and whatever lies behind shows through, so the ink has to work
   * without a ground.
   */
  ground?: string;
}

/**
 * The height must stay above the width, or the two round ends leave no straight sides between
 * them.
 */
const [WIDTH, HEIGHT] = [540, 780];

/** Words in a tall frame with round ends. */
function draw({ top, main, bottom, fonts: [face, small], ink = INK, accent = GOLD, ground }: Arch): Block {
  // A radius of half the width, 270, rounds the ends completely. The inner line is 36 smaller each
  // way, so it sits 18 inside, and its radius drops by the same 18 to 252, which keeps the space
  // between the lines even around the curve. It has no fill, so it doesn't cover the ground.
  const frame = over(
    rect(WIDTH, HEIGHT, { fill: ground ?? null, radius: WIDTH / 2, stroke: line(accent, 5) }),
    rect(WIDTH - 36, HEIGHT - 36, { fill: null, radius: WIDTH / 2 - 18, stroke: line(accent, 2) }),
  );
  // The main words are fitted to 540 * 0.74 = 399.6, well inside the inner line. There is no upper
  // limit on their size, so a short name such as 'Elias' is set larger than a long one. The line
  // height counts only for names of two lines, like 'Bath\nHouse'.
  const words = [
    text(top, small, { size: 40, track: 180, color: accent }),
    text(main, face, { fit: WIDTH * 0.74, color: ink, lineHeight: 0.95 }),
    text(bottom, small, { size: 38, track: 140, color: accent }),
  ];
  return over(frame, vstack(words, { gap: 56 }));
}

/**
 * A pale ink needs a dark ground in the same row, as with '#f3e3b5' on '#0f4a3c' for Eid. The
 * accent must be readable too, because it also colours the small lines.
 */
export const arch = look(draw, [
  [
    'Arch Bridal',
    ['wedding', 'party'],
    {
      top: 'BRIDAL',
      main: 'Shower',
      bottom: 'FOR NINA',
      fonts: ['great-vibes', 'josefin-sans-300'],
      accent: ROSE,
    },
  ],
  [
    'Arch Fill',
    ['invitation', 'food'],
    {
      top: 'SUPPER',
      main: 'Under\nthe trees',
      bottom: 'AT DUSK',
      fonts: ['cormorant-500', 'jost-300'],
      ink: IVORY,
      accent: '#e3c98b',
      ground: EMERALD,
    },
  ],
  [
    'Arch Spa',
    ['wellness', 'beauty'],
    { top: 'THE', main: 'Bath\nHouse', bottom: 'STEAM & OIL', fonts: ['prata', 'tenor-sans'], ground: IVORY },
  ],
  [
    'Arch Chapel',
    ['baby', 'invitation'],
    {
      top: 'BAPTISM',
      main: 'Elias',
      bottom: '2 MAY, 11 AM',
      fonts: ['dancing-script', 'raleway-300'],
      accent: '#5f7f97',
    },
  ],
  [
    'Arch Thanksgiving',
    ['thanksgiving', 'invitation'],
    {
      top: 'THANKSGIVING',
      main: 'Dinner',
      bottom: 'AT FOUR, HUNGRY',
      fonts: ['parisienne', 'tenor-sans'],
      ink: '#7a3a18',
      accent: '#b9842f',
      ground: '#fbf1de',
    },
  ],
  [
    'Arch Graduation',
    ['graduation', 'invitation'],
    {
      top: 'GRADUATION',
      main: 'Emily',
      bottom: 'CLASS OF 2027',
      fonts: ['playfair-italic', 'jost-600'],
      ink: '#1f3354',
      accent: '#b9842f',
    },
  ],
  [
    'Arch Sympathy',
    ['sympathy', 'mail'],
    {
      top: 'WITH DEEPEST',
      main: 'Sympathy',
      bottom: 'FROM ALL OF US',
      fonts: ['cormorant-italic', 'josefin-sans-300'],
      ink: '#3f4a55',
      accent: '#5f6d79',
    },
  ],
  [
    'Arch Eid',
    ['ramadan', 'family'],
    {
      top: 'EID',
      main: 'Mubarak',
      bottom: 'FROM OUR FAMILY',
      fonts: ['alex-brush', 'cinzel-500'],
      ink: '#f3e3b5',
      accent: '#d9b45c',
      ground: '#0f4a3c',
    },
  ],
  [
    'Arch Birthday',
    ['birthday', 'invitation'],
    {
      top: 'HAPPY BIRTHDAY',
      main: 'Clara',
      bottom: 'TODAY IS YOURS',
      fonts: ['great-vibes', 'josefin-sans-300'],
      ink: '#8a3d55',
      accent: '#97632f',
      ground: '#fbeeee',
    },
  ],
]);
