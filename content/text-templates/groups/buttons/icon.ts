import { type Block, circle, hstack, over, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate, ROUND } from './button.ts';
import { BLUE, PURPLE, RED, WHITE } from './colours.ts';

interface Icon {
  /** One character that the font of the marks has. */
  mark: string;
  main: string;
  font: string;
  color: string;
}

const markOn = (mark: string, across: number, ink: string, ground: string): Block =>
  over(circle(across, { fill: ground }), text(mark, 'inter-700', { size: across * 0.56, color: ink }));

/** A round button that begins with a mark. */
function drawLead({ mark, main, font, color }: Icon): Block {
  const words = text(main, font, { size: 74, color: WHITE });
  return onPlate(hstack([markOn(mark, 92, color, WHITE), words], { gap: 32 }), 84, 44, {
    fill: color,
    radius: ROUND,
  });
}

export const iconLead = look(drawLead, [
  ['Icon Watch Now', ['music', 'social'], { mark: '▶', main: 'Watch now', font: 'poppins-500', color: RED }],
  ['Icon Verified', ['quality', 'shop'], { mark: '✓', main: 'Verified', font: 'dm-sans-700', color: BLUE }],
  ['Icon Listen', ['music'], { mark: '♥', main: 'Listen', font: 'baloo-800', color: PURPLE }],
]);
