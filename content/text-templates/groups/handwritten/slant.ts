/*
 * Draws a large word and a smaller remark in white on a coloured slip with a second line inside
 * its edge, then tilts the whole. The slip is built upright first and turned last, so words, fill
 * and inner line keep their places to each other.
 */
import { type Block, drawing, framed, line, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, PLUM } from './colours.ts';

interface Slant {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  /**
   * Required, because the words are white and would have nothing to stand out from without a dark
   * fill.
   */
  ground: string;
}

/** Written uphill on a slip of paper, with a remark at the end of the line. */
function draw({ word, sub, fonts: [face, small], ground }: Slant): Block {
  const words = [
    text(word, face, { fit: 720, maxSize: 340, color: '#ffffff' }),
    text(sub, small, { size: 72, color: '#ffffff' }),
  ];
  // The inner line runs 22 inside the edge, well within the padding of 84 and 90, so it stays
  // clear of the words.
  const slip = framed(vstack(words, { gap: 40, align: 'right' }), [84, 90], {
    fill: ground,
    radius: 24,
    double: { inset: 22, radius: 10, stroke: line('#ffffff', 4) },
  });
  return turn(drawing(slip), -7);
}

export const slant = look(draw, [
  [
    'Slant Yay',
    ['congratulations', 'party'],
    { word: 'Yay, you!', sub: 'we always knew', fonts: ['pacifico', 'patrick-hand'], ground: '#c9472a' },
  ],
  [
    'Slant Sale',
    ['sale', 'shop'],
    {
      word: 'Summer sale',
      sub: 'up to half price',
      fonts: ['lobster', 'barlow-condensed-600'],
      ground: '#b23a5e',
    },
  ],
  [
    'Slant Sweet',
    ['bakery', 'food'],
    {
      word: 'Sweet things',
      sub: 'baked this morning',
      fonts: ['satisfy', 'quicksand-500'],
      ground: PLUM,
    },
  ],
  [
    'Slant Go',
    ['sport', 'motivation'],
    { word: 'Off we go', sub: 'shoes on!', fonts: ['permanent-marker', 'indie-flower'], ground: GREEN },
  ],
]);
