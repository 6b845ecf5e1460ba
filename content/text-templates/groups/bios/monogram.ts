/*
 * Sets a large letter inside two concentric rings, with a name and a role stacked below. The
 * accent colours rings and letter together, while the words keep their own colours.
 */
import { type Block, circle, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, GREY, INK, TEAL } from './colours.ts';

interface Monogram {
  /**
   * Given apart from the name, so the two have to be changed together.
   */
  letter: string;
  name: string;
  role: string;
  fonts: [letter: string, small: string];
  accent?: string;
}

/** A letter in two rings above a name. */
function draw({ letter, name, role, fonts: [face, small], accent = CLAY }: Monogram): Block {
  // Neither circle has a fill, so only the outlines show. Sizes of 380 and 344 put them 18 apart
  // all round.
  const rings = over(
    circle(380, { fill: null, stroke: line(accent, 8) }),
    circle(344, { fill: null, stroke: line(accent, 2) }),
  );
  const words = [
    text(name, small, { size: 60, track: 220, color: INK }),
    text(role, small, { size: 38, track: 60, color: GREY }),
  ];
  const initial = text(letter, face, { size: 230, color: accent });
  // Three blocks need two gaps: 50 below the rings, 30 between name and role.
  return vstack([over(rings, initial), ...words], { gap: [50, 30] });
}

export const monogram = look(draw, [
  [
    'Monogram Lily',
    ['business', 'garden'],
    {
      letter: 'L',
      name: 'LILY GREEN',
      role: 'flowers for every table',
      fonts: ['playfair-italic', 'tenor-sans'],
    },
  ],
  [
    'Monogram Max',
    ['business', 'sport'],
    {
      letter: 'M',
      name: 'MAX FALK',
      role: 'bicycles & repairs',
      fonts: ['staatliches', 'montserrat-600'],
      accent: INK,
    },
  ],
  [
    'Monogram Sarah',
    ['beauty', 'business'],
    {
      letter: 'S',
      name: 'SARAH BLOOM',
      role: 'nails and good company',
      fonts: ['great-vibes', 'raleway-300'],
      accent: TEAL,
    },
  ],
]);
