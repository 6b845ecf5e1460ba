/*
 * Stands a turned label beside a large word, with the length of the label matched to the height of
 * the word. The word is therefore made and measured before the label.
 */
import { type Block, hstack, text, turn } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, SOFT } from './colours.ts';

interface Sideways {
  word: string;
  label: string;
  fonts: [main: string, small: string];
}

/** A word with a label up its side. */
function draw({ word, label, fonts: [face, small] }: Sideways): Block {
  const main = text(word, face, { size: 190, align: 'left', lineHeight: 0.9, color: INK });
  // The label is fitted while still level: its width becomes its height once turned by 90 degrees.
  // The cap of 42 keeps a short label from growing large, in which case it stays shorter than the
  // word.
  const side = text(label, small, { fit: main.height, maxSize: 42, color: SOFT });
  return hstack([turn(side, -90), main], { gap: 40 });
}

export const sideways = look(draw, [
  [
    'Sideways Works',
    ['art', 'title'],
    { word: 'New\nworks', label: 'PAINTINGS ON PAPER', fonts: ['playfair-900', 'montserrat-600'] },
  ],
  [
    'Sideways Light',
    ['summer', 'quote'],
    { word: 'long\ndays', label: 'JUNE, JULY, AUGUST', fonts: ['raleway-300', 'raleway-800'] },
  ],
  [
    'Sideways Serif',
    ['food', 'title'],
    { word: 'Late\nlunch', label: 'SUNDAYS FROM TWO', fonts: ['lora-700', 'open-sans'] },
  ],
]);
