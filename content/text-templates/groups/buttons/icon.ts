/*
 * Combines a one-character mark on a disc with a name, either as a button that begins with the
 * mark or as a large disc with the name below. Both layouts share one helper for the disc and swap
 * its two colours.
 */
import { type Block, circle, hstack, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { onPlate, ROUND } from './button.ts';
import { BLUE, GREEN, INK, PURPLE, RED, WHITE } from './colours.ts';

interface Icon {
  /** One character that the font of the marks has. */
  mark: string;
  main: string;
  font: string;
  color: string;
}

/**
 * The mark is fitted to 46% of the disc's width. The cap of 80% on its size keeps a narrow mark
 * from growing too tall: on a disc of 92 that is a fit of 42.32 and a size of at most 73.6.
 */
const markOn = (mark: string, across: number, ink: string, ground: string): Block =>
  over(
    circle(across, { fill: ground }),
    text(mark, 'inter-700', { fit: across * 0.46, maxSize: across * 0.8, color: ink }),
  );

/** A round button that begins with a mark. */
function drawLead({ mark, main, font, color }: Icon): Block {
  const words = text(main, font, { size: 74, color: WHITE });
  // White disc, coloured mark: the reverse of drawRound. The disc makes the row at least 92 high,
  // so the plate is 136 or more.
  return onPlate(hstack([markOn(mark, 92, color, WHITE), words], { gap: 32 }), 84, 44, {
    fill: color,
    radius: ROUND,
  });
}

export const iconLead = look(drawLead, [
  ['Icon Watch Now', ['music', 'social'], { mark: '▶', main: 'Watch now', font: 'poppins-500', color: RED }],
  ['Icon Verified', ['quality', 'shop'], { mark: '✓', main: 'Verified', font: 'dm-sans-700', color: BLUE }],
  ['Icon Add Item', ['list', 'shop'], { mark: '+', main: 'Add item', font: 'quicksand-500', color: GREEN }],
  ['Icon Listen', ['music'], { mark: '♥', main: 'Listen', font: 'baloo-800', color: PURPLE }],
]);

/** A mark on a disc with its name below. */
const drawRound = ({ mark, main, font, color }: Icon): Block =>
  vstack([markOn(mark, 260, WHITE, color), text(main, font, { size: 60, track: 60, color: INK })], {
    gap: 36,
  });

export const roundIcon = look(drawRound, [
  ['Round Play', ['music', 'kids'], { mark: '▶', main: 'PLAY', font: 'jost-600', color: '#1f8a4c' }],
  ['Round Add', ['list', 'social'], { mark: '+', main: 'ADD', font: 'league-spartan-800', color: BLUE }],
]);
