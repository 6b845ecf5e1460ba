/*
 * Draws a shop label: a small heading between two dots, a large name and a ruled bottom line,
 * inside a filled frame with a second line within it. WIDTH ties the middle and the bottom
 * together, since the name is fitted to it and the ruled line is given the same measure. Ink
 * colours the text, dots, rules and frame lines, and ground only fills the frame.
 */
import { type Block, circle, framed, hstack, line, ruled, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BROWN, CREAM, GREEN, NAVY, RED } from './colours.ts';

interface Tag {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
}

const WIDTH = 680;

/** A shop label. */
function draw({ top, main, bottom, fonts: [face, small], ink = BROWN, ground = CREAM }: Tag): Block {
  const dot = circle(16, { fill: ink });
  // The name can end up narrower than 680 when maxSize stops it first, as a short text may, but
  // the ruled line still receives the full WIDTH and keeps labels alike.
  const words = [
    hstack([dot, text(top, small, { size: 42, track: 180, color: ink }), dot], { gap: 26 }),
    text(main, face, { fit: WIDTH, color: ink, maxSize: 220 }),
    ruled(text(bottom, small, { size: 40, track: 160, color: ink }), WIDTH, 3, ink),
  ];
  // The inset must stay below the padding of 64 and 66 used for the frame. At 16 it leaves 48 and
  // 50 between the inner line and the words.
  const double = { inset: 16, radius: 12, stroke: line(ink, 2) };
  return framed(vstack(words, { gap: 34 }), [64, 66], {
    fill: ground,
    stroke: line(ink, 6),
    radius: 26,
    double,
  });
}

export const tag = look(draw, [
  [
    'Tag Candle',
    ['label', 'handmade'],
    {
      top: 'HAND-POURED',
      main: 'Fig & Cedar',
      bottom: 'SOY WAX, 200 G',
      fonts: ['dm-serif-display', 'jost-300'],
    },
  ],
  [
    'Tag Sauce',
    ['label', 'food'],
    { top: 'GRANDMA’S', main: 'Hot Sauce', bottom: 'EXTRA SPICY', fonts: ['bevan', 'oswald-400'], ink: RED },
  ],
  [
    'Tag Seeds',
    ['label', 'garden'],
    {
      top: 'SOW IN APRIL',
      main: 'Sunflower',
      bottom: 'TALL & YELLOW',
      fonts: ['caprasimo', 'quicksand-500'],
      ink: GREEN,
      ground: '#f4ecc2',
    },
  ],
  [
    'Tag Thread',
    ['label', 'shop'],
    {
      top: 'COTTON',
      main: 'No. 27',
      bottom: 'INDIGO BLUE',
      fonts: ['im-fell-english', 'libre-baskerville'],
      ink: NAVY,
      ground: '#eef1f4',
    },
  ],
]);
