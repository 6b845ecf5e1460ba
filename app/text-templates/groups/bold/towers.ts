/*
 * Sets a few words side by side in one font at one fixed size, alternating black with an accent
 * colour. The rows at the end hand their options to the drawing function through look.
 */
import { type Block, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, BLUE, GREEN, RED } from './colours.ts';

interface Towers {
  words: string[];
  font: string;
  accent?: string;
}

/** Tall narrow words side by side, in two colours. */
const draw = ({ words, font, accent = RED }: Towers): Block =>
  hstack(
    words.map((word, index) => text(word, font, { size: 460, color: index % 2 ? accent : BLACK })),
    { gap: 80, align: 'bottom' },
  );

/**
 * Even positions are black and odd ones take the accent: 'BIG' is black and 'CITY' is RED, the
 * default. A third word would be black again.
 */
export const towers = look(draw, [
  ['Towers Bebas', ['title', 'art'], { words: ['BIG', 'CITY'], font: 'bebas-neue' }],
  ['Towers Anton', ['social', 'quote'], { words: ['SAY', 'YES'], font: 'anton', accent: BLUE }],
  ['Towers Oswald', ['garden', 'welcome'], { words: ['GO', 'OUT'], font: 'oswald-700', accent: GREEN }],
]);
