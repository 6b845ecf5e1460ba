/*
 * Draws a double-outlined lozenge with three centred lines of text on it. The outline is laid down
 * first and the words go over it, both in one ink, and the optional ground fills the shape behind
 * them. The main word is fitted to a share of ACROSS, so changing that constant rescales the
 * outline and the word's limit together, but not the small lines.
 */
import { type Block, line, lozenge, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CREAM, INK, NAVY, TEAL } from './colours.ts';

interface Point {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
}

const ACROSS = 860;

/** A square on its point. */
function draw({ top, main, bottom, fonts: [face, small], ink = TEAL, ground }: Point): Block {
  // Only the larger lozenge carries the fill. The inner one has none, so it adds a thin line
  // without covering the ground; a missing ground becomes null and leaves both as outlines.
  const edge = over(
    lozenge(ACROSS, { fill: ground ?? null, stroke: line(ink, 10) }),
    lozenge(ACROSS - 64, { fill: null, stroke: line(ink, 3) }),
  );
  const words = [
    text(top, small, { size: 52, track: 160, color: ink }),
    text(main, face, { fit: ACROSS * 0.6, color: ink, maxSize: 200 }),
    text(bottom, small, { size: 48, track: 160, color: ink }),
  ];
  return over(edge, vstack(words, { gap: 30 }));
}

export const point = look(draw, [
  [
    'Lozenge Motel',
    ['travel', 'sign'],
    {
      top: 'POOL',
      main: 'MOTEL',
      bottom: 'VACANCY',
      fonts: ['monoton', 'josefin-sans-300'],
      ink: '#f7c6d0',
      ground: NAVY,
    },
  ],
  [
    'Lozenge Fish',
    ['food', 'shop'],
    { top: 'FRESH', main: 'Fish', bottom: 'DAILY', fonts: ['chango', 'dm-sans-700'], ground: CREAM },
  ],
  [
    'Lozenge Bar',
    ['drinks', 'open'],
    {
      top: 'COCKTAIL',
      main: 'BAR',
      bottom: 'TILL TWO',
      fonts: ['audiowide', 'jost-600'],
      ink: '#f0c66a',
      ground: INK,
    },
  ],
]);
