/*
 * Draws a round button filled with a gradient instead of one colour. The words are measured by
 * onPlate, which also cuts the oversized ROUND down to half the height.
 */
import { type Block, grad, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate, ROUND } from './button.ts';
import { WHITE } from './colours.ts';

interface Glow {
  main: string;
  font: string;
  /**
   * In the order in which they run. White words lie across all of them, so none should be too
   * light.
   */
  colors: string[];
}

/** A round button whose colour runs. */
const draw = ({ main, font, colors }: Glow): Block =>
  onPlate(text(main, font, { size: 84, track: 20, color: WHITE }), 140, 92, {
    gradient: grad(180, ...colors),
    radius: ROUND,
  });

export const glow = look(draw, [
  ['Glow Subscribe', ['social'], { main: 'Subscribe', font: 'poppins-800', colors: ['#d8206a', '#7a2be0'] }],
  [
    'Glow Explore',
    ['travel', 'outdoors'],
    { main: 'Explore', font: 'righteous', colors: ['#0f7f8f', '#2f6fe0'] },
  ],
  [
    'Glow Start Free Trial',
    ['free', 'new'],
    { main: 'Start free trial', font: 'jost-600', colors: ['#c2410c', '#d6312b'] },
  ],
]);
