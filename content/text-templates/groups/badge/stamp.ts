/*
 * Draws a stamp: up to three lines of text in a double frame, tilted as one piece. A single ink
 * colours the text and both frame lines, and there is no fill. The words are stacked first, the
 * frame is put round that stack, and the turn comes last so that text and frame share the same
 * angle.
 */
import { type Block, framed, line, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, NAVY, RED } from './colours.ts';

interface Stamp {
  top?: string;
  main: string;
  bottom?: string;
  fonts: [main: string, small: string];
  ink?: string;
  /**
   * Tilt passed to turn. The sign picks the direction, so entries with 5 or 6 lean the other way
   * from the default of -8.
   */
  degrees?: number;
}

/** A rubber stamp that came down crooked. */
function draw({ top, main, bottom, fonts: [face, small], ink = RED, degrees = -8 }: Stamp): Block {
  // An omitted top or bottom leaves undefined in the list instead of a text block. The main word
  // has no maxSize, so a short one such as PAID grows until it is 640 wide.
  const words = [
    top && text(top, small, { size: 50, track: 200, color: ink }),
    text(main, face, { fit: 640, color: ink }),
    bottom && text(bottom, small, { size: 46, track: 160, color: ink }),
  ];
  const frame = { stroke: line(ink, 10), radius: 14, double: { inset: 14, radius: 6, stroke: line(ink, 3) } };
  return turn(framed(vstack(words, { gap: 24 }), [46, 52], frame), degrees);
}

export const stamp = look(draw, [
  [
    'Stamp Approved',
    ['quality', 'business'],
    { main: 'APPROVED', bottom: 'CHECKED TWICE', fonts: ['special-elite', 'courier-prime'], ink: GREEN },
  ],
  [
    'Stamp Air Mail',
    ['mail', 'travel'],
    {
      top: 'BY',
      main: 'AIR MAIL',
      bottom: 'FROM FAR AWAY',
      fonts: ['staatliches', 'space-mono'],
      ink: NAVY,
      degrees: 6,
    },
  ],
  [
    'Stamp Fragile',
    ['mail', 'warning'],
    { top: 'PLEASE HANDLE WITH CARE', main: 'FRAGILE', fonts: ['alfa-slab-one', 'oswald-400'], degrees: -5 },
  ],
  [
    'Stamp Paid',
    ['business', 'price'],
    { top: 'WITH THANKS', main: 'PAID', fonts: ['bevan', 'roboto-slab-700'], ink: '#2c5f9e' },
  ],
  [
    'Stamp Confidential',
    ['business', 'funny'],
    {
      main: 'TOP SECRET',
      bottom: 'BIRTHDAY PLANS',
      fonts: ['russo-one', 'space-mono'],
      ink: INK,
      degrees: 5,
    },
  ],
]);
