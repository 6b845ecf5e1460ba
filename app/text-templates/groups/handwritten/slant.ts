/*
 * Writes a script line with a small remark under its right end and tilts both together. The line
 * is scaled to a width within limits, and the remark keeps its size.
 */
import { type Block, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CORAL, GREEN, NAVY, PLUM, ROSE } from './colours.ts';

interface Slant {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  ink?: string;
  accent?: string;
}

/** Written uphill, with a remark at the end of the line. */
function draw({ word, sub, fonts: [face, small], ink = CORAL, accent = NAVY }: Slant): Block {
  // Long words shrink to a width of 720, while short ones stop growing at size 340 and stay
  // narrower.
  const words = [
    text(word, face, { fit: 720, maxSize: 340, color: ink }),
    text(sub, small, { size: 66, color: accent }),
  ];
  // The turn comes last and takes the whole stack, so the remark stays parallel to the word and
  // flush with its right end. Turning the lines one by one would break that.
  return turn(vstack(words, { gap: 32, align: 'right' }), -7);
}

export const slant = look(draw, [
  [
    'Slant Yay',
    ['congratulations', 'party'],
    { word: 'Yay, you!', sub: 'we always knew', fonts: ['pacifico', 'patrick-hand'] },
  ],
  [
    'Slant Sale',
    ['sale', 'shop'],
    { word: 'Summer sale', sub: 'up to half price', fonts: ['lobster', 'barlow-condensed-600'], ink: ROSE },
  ],
  [
    'Slant Sweet',
    ['bakery', 'food'],
    {
      word: 'Sweet things',
      sub: 'baked this morning',
      fonts: ['satisfy', 'quicksand-500'],
      ink: PLUM,
      accent: ROSE,
    },
  ],
  [
    'Slant Go',
    ['sport', 'motivation'],
    { word: 'Off we go', sub: 'shoes on!', fonts: ['permanent-marker', 'indie-flower'], ink: GREEN },
  ],
]);
