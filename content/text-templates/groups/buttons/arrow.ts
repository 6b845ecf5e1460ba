/*
 * Makes two calls to action that end in an arrow: white words on a coloured plate, and coloured
 * words with a line beneath. Both take the same options and differ in how they are drawn. The
 * arrow is a text of its own, set in a fixed font and joined to the words in a row.
 */
import { type Block, hstack, lineOf, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { BLUE, GREEN, INK, NAVY, PINK, RED, WHITE } from './colours.ts';

interface Arrow {
  main: string;
  font: string;
  /**
   * The plate's colour in draw, but the ink of words, arrow and line in drawLink.
   */
  color: string;
}

/** Words and an arrow, the arrow in a font that has one. */
function draw({ main, font, color }: Arrow): Block {
  const words = text(main, font, { size: 76, color: WHITE });
  // onPlate measures the row, so the plate is 110 wider and 84 higher than words and arrow
  // together.
  return onPlate(hstack([words, text('→', 'inter-700', { size: 80, color: WHITE })], { gap: 34 }), 110, 84, {
    fill: color,
    radius: 14,
  });
}

export const arrow = look(draw, [
  ['Arrow Read More', ['text', 'about'], { main: 'Read more', font: 'lora-700', color: NAVY }],
  ['Arrow Continue', ['list', 'business'], { main: 'Continue', font: 'dm-sans-700', color: GREEN }],
  ['Arrow View Collection', ['shop', 'new'], { main: 'View collection', font: 'tenor-sans', color: INK }],
]);

/** A line of words to follow. */
function drawLink({ main, font, color }: Arrow): Block {
  const words = lineOf(main, font, 104, color);
  const row = hstack([words, text('→', 'montserrat-600', { size: 84, color })], { gap: 34 });
  // The rule takes the width of the finished row, so it runs below the arrow, too.
  return vstack([row, rule(row.width, 8, color)], { gap: 44 });
}

export const link = look(drawLink, [
  ['Link See All', ['shop', 'list'], { main: 'See all', font: 'montserrat-600', color: BLUE }],
  [
    'Link Shop The Look',
    ['beauty', 'shop'],
    { main: 'Shop the look', font: 'cormorant-italic', color: PINK },
  ],
  ['Link Read The Story', ['text', 'about'], { main: 'Read the story', font: 'playfair-500', color: RED }],
]);
