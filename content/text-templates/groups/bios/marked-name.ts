/*
 * Puts a coloured stroke behind a name and a role below it. The stroke is sized and placed from
 * the measured name, so it follows any font or length.
 */
import { backdrop, type Block, rect, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREY, INK } from './colours.ts';

interface MarkedName {
  name: string;
  role: string;
  fonts: [name: string, small: string];
  mark: string;
}

/** A name that somebody went over with a marker. */
function draw({ name, role, fonts: [face, small], mark }: MarkedName): Block {
  const word = text(name, face, { fit: 680, color: INK });
  const height = word.height * 0.46;
  const stroke = rect(word.width + 60, height, { fill: mark, radius: 8 });
  // Being 60 wider and starting 30 to the left, the stroke sticks out by 30 at both ends. For a
  // name 200 high it is 92 thick and runs from 100 to 192, behind the lower half.
  const marked = backdrop(word, [[stroke, -30, word.height * 0.5]]);
  return vstack([marked, text(role, small, { size: 46, track: 40, color: GREY })], { gap: 44 });
}

export const markedName = look(draw, [
  [
    'Marked Name',
    ['about', 'social'],
    {
      name: 'Ben Carter',
      role: 'teaches maths with pizza',
      fonts: ['poppins-800', 'poppins-300'],
      mark: '#ffe26a',
    },
  ],
  [
    'Marked Name Serif',
    ['about', 'art'],
    {
      name: 'Alice Moreau',
      role: 'painter of small things',
      fonts: ['dm-serif-display', 'lora-italic'],
      mark: '#f6c5c0',
    },
  ],
  [
    'Marked Name Script',
    ['about', 'handmade'],
    {
      name: 'Lucy Blue',
      role: 'candles, cards, chaos',
      fonts: ['kaushan-script', 'quicksand-500'],
      mark: '#bfe3dd',
    },
  ],
]);
