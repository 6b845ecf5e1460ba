/*
 * Draws a word inside two rings, with a smaller line under them. The word is measured first,
 * because the rings take their size from it; the line below stays outside.
 */
import { type Block, ellipse, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CORAL, INK, NAVY, ROSE, TEAL } from './colours.ts';

interface Circled {
  word: string;
  sub: string;
  fonts: [script: string, small: string];
  ink?: string;
  accent?: string;
}

/** A word that somebody drew a ring round. */
function draw({ word, sub, fonts: [face, small], ink = INK, accent = CORAL }: Circled): Block {
  const main = text(word, face, { fit: 540, maxSize: 260, color: ink });
  // Two nearly equal ellipses at different tilts look like one pen going round twice. A word of
  // 540 by 200 gets rings of 730 by 350 and 746 by 358, rotated by -4 and -1.
  const ring = (more: number, rotation: number) =>
    ellipse(main.width + 190 + more, main.height + 150 + more / 2, {
      fill: null,
      stroke: line(accent, 7),
      rotation,
    });
  // The word is laid over last, so the strokes pass behind it where they meet.
  const ringed = over(over(ring(0, -4), ring(16, -1)), main);
  return vstack([ringed, text(sub, small, { size: 62, color: ink })], { gap: 44 });
}

export const circled = look(draw, [
  [
    'Circled Today',
    ['birthday', 'invitation'],
    { word: 'today!', sub: 'someone turns seven', fonts: ['permanent-marker', 'patrick-hand'] },
  ],
  [
    'Circled Sale',
    ['sale', 'price'],
    {
      word: 'half price',
      sub: 'only the red ones',
      fonts: ['caveat-700', 'indie-flower'],
      ink: NAVY,
      accent: ROSE,
    },
  ],
  [
    'Circled Mine',
    ['funny', 'kids'],
    { word: 'mine', sub: 'please don’t touch', fonts: ['indie-flower', 'shadows-into-light'], accent: TEAL },
  ],
  [
    'Circled Half Off',
    ['sale', 'price'],
    { word: '50% off', sub: 'yes, that one, too', fonts: ['caveat-700', 'patrick-hand'] },
  ],
]);
