import { type Block, circle, gap, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { CLAY, INK, SAGE, SAND, SKY } from './colours.ts';

interface Point {
  word: string;
  font: string;
  accent?: string;
}

const SIZE = 190;

/** One word and a full stop in colour. */
const draw = ({ word, font, accent = CLAY }: Point): Block =>
  hstack(
    [text(word, font, { size: SIZE, color: INK }), gap(SIZE * 0.08), circle(SIZE * 0.16, { fill: accent })],
    { align: 'baseline' },
  );

export const point = look(draw, [
  ['Point Hello', ['welcome'], { word: 'Hello', font: 'dm-sans-700' }],
  ['Point Enough', ['wellness', 'quote'], { word: 'Enough', font: 'cormorant-500', accent: SAGE }],
  ['Point Yes', ['wedding', 'love'], { word: 'Yes', font: 'bodoni-500', accent: SAND }],
  ['Point Calm', ['wellness'], { word: 'calm', font: 'quicksand-500', accent: SKY }],
]);
