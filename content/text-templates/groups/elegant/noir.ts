/*
 * Stacks a small line, a fitted main line, a flourish and another small line, then frames them on
 * a dark ground with a thin gold line inside the edge. The text colours are fixed in `draw`, so a
 * design chooses its words, fonts and ground and nothing more.
 */
import { type Block, diamond, flourish, framed, line, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { NIGHT, PALE_GOLD } from './colours.ts';

interface Noir {
  top: string;
  main: string;
  bottom: string;
  fonts: [main: string, small: string];
  /**
   * Falls back to `NIGHT`. A replacement has to stay dark, because the pale gold and cream on top
   * of it do not change with it.
   */
  ground?: string;
}

/**
 * The main line is fitted to this and the flourish takes 0.6 of it, 372.
 */
const WIDTH = 620;

/** Gold on black, like the label of something that costs more than it should. */
function draw({ top, main, bottom, fonts: [face, small], ground = NIGHT }: Noir): Block {
  // `maxSize` caps the fitted line at 190, so a short word stops there instead of growing until it
  // fills the 620.
  const words = [
    text(top, small, { size: 40, track: 240, color: PALE_GOLD }),
    text(main, face, { fit: WIDTH, color: '#f5ecd9', maxSize: 190 }),
    flourish(WIDTH * 0.6, diamond(20, PALE_GOLD), 2.5, PALE_GOLD),
    text(bottom, small, { size: 36, track: 200, color: PALE_GOLD }),
  ];
  // Sits 20 inside the edge of the frame, within the padding of 86 and 84, so it runs clear of the
  // words.
  const double = { inset: 20, stroke: line(PALE_GOLD, 2.5) };
  return framed(vstack(words, { gap: 42 }), [86, 84], { fill: ground, double });
}

export const noir = look(draw, [
  [
    'Noir Champagne',
    ['drinks', 'new year', 'party'],
    { top: 'EXTRA DRY', main: 'Champagne', bottom: 'FOR MIDNIGHT', fonts: ['great-vibes', 'tenor-sans'] },
  ],
  [
    'Noir Chocolate',
    ['label', 'food'],
    {
      top: 'BITTER & SWEET',
      main: 'Chocolate',
      bottom: '85% COCOA',
      fonts: ['playfair-500', 'josefin-sans-300'],
      ground: '#2a1a14',
    },
  ],
  [
    'Noir Cologne',
    ['label', 'beauty'],
    { top: 'CEDAR & SMOKE', main: 'Cologne', bottom: 'FOR THE EVENING', fonts: ['bodoni-500', 'jost-300'] },
  ],
  [
    'Noir Whisky',
    ['drinks', 'label'],
    {
      top: 'SINGLE BARREL',
      main: 'WHISKY',
      bottom: 'TWELVE YEARS',
      fonts: ['cinzel-decorative-700', 'montserrat-400'],
      ground: '#1d1712',
    },
  ],
  [
    'Noir Members',
    ['sign', 'party'],
    {
      top: 'KNOCK TWICE',
      main: 'Members Only',
      bottom: 'CHILDREN WELCOME',
      fonts: ['dm-serif-display', 'raleway-300'],
      ground: '#0f2320',
    },
  ],
  [
    'Noir Cyber Monday',
    ['cyber monday', 'shop'],
    {
      top: 'ONLINE ONLY',
      main: 'Cyber Monday',
      bottom: '20% OFF, QUIETLY',
      fonts: ['bodoni-500', 'jost-600'],
      ground: '#101c33',
    },
  ],
]);
