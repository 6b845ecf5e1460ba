/*
 * Lays a single letter over two rings and stacks a name and a small line below. The rings and the
 * letter are joined into one block first, so the stack treats them as a single row. `draw` goes
 * straight to `look` with five designs.
 */
import { type Block, circle, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { EMERALD, GOLD, INK, NAVY, ROSE, WINE } from './colours.ts';

interface Monogram {
  letter: string;
  name: string;
  sub: string;
  fonts: [letter: string, small: string];
  ink?: string;
  accent?: string;
}

/**
 * Rings and letter are all derived from this, so the mark scales as a whole: the letter is 380 *
 * 0.56 = 212.8.
 */
const ACROSS = 380;

/** A letter in two fine rings, with a name below. */
function draw({ letter, name, sub, fonts: [face, small], ink = INK, accent = GOLD }: Monogram): Block {
  // The inner ring is 350 across, which leaves 15 between the two all the way round. With no fill,
  // whatever lies behind shows through.
  const rings = over(
    circle(ACROSS, { fill: null, stroke: line(accent, 5) }),
    circle(ACROSS - 30, { fill: null, stroke: line(accent, 2) }),
  );
  const words = [
    text(name, small, { size: 66, track: 240, color: ink }),
    text(sub, small, { size: 36, track: 240, color: accent }),
  ];
  // Two gaps for three rows: 56 below the rings, then 36 between the name and the small line.
  return vstack([over(rings, text(letter, face, { size: ACROSS * 0.56, color: ink })), ...words], {
    gap: [56, 36],
  });
}

export const monogram = look(draw, [
  [
    'Monogram A',
    ['wedding', 'invitation'],
    { letter: 'A', name: 'ADELAIDE', sub: '& FREDERIC', fonts: ['pinyon-script', 'cinzel-500'] },
  ],
  [
    'Monogram M',
    ['shop', 'beauty'],
    { letter: 'M', name: 'MERIDIAN', sub: 'PERFUMERY', fonts: ['bodoni-500', 'tenor-sans'], ink: NAVY },
  ],
  [
    'Monogram R',
    ['food', 'business'],
    {
      letter: 'R',
      name: 'ROSALIND',
      sub: 'PASTRY & TEA',
      fonts: ['playfair-italic', 'josefin-sans-300'],
      ink: WINE,
      accent: ROSE,
    },
  ],
  [
    'Monogram S',
    ['business', 'quality'],
    {
      letter: 'S',
      name: 'STIRLING',
      sub: 'SILVERSMITHS',
      fonts: ['cinzel-decorative-700', 'montserrat-400'],
    },
  ],
  [
    'Monogram V',
    ['garden', 'home'],
    { letter: 'V', name: 'VERDANT', sub: 'GARDEN ROOMS', fonts: ['italiana', 'jost-300'], ink: EMERALD },
  ],
]);
