import { type Block, hstack, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate } from './button.ts';
import { GREEN, INK, NAVY, WHITE } from './colours.ts';

interface Arrow {
  main: string;
  font: string;
  color: string;
}

/** Words and an arrow, the arrow in a font that has one. */
function draw({ main, font, color }: Arrow): Block {
  const words = text(main, font, { size: 76, color: WHITE });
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
