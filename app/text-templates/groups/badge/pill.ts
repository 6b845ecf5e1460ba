/*
 * Draws a pill in two colours, with a filled first half and a second half that shows the backdrop
 * behind it. Both halves share font, size and padding, so the height of the first serves for the
 * whole.
 */
import { backdrop, type Block, framed, hstack, pad, rect, text } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, INK, NAVY, RED, WHITE } from './colours.ts';

interface Pill {
  first: string;
  second: string;
  font: string;
  ground?: string;
  accent?: string;
}

/** A long pill of two colours. */
function draw({ first, second, font, ground = NAVY, accent = GOLD }: Pill): Block {
  const [size, padding] = [80, [38, 54] as [number, number]];
  const start = framed(text(first, font, { size, color: WHITE }), padding, { fill: ground, radius: 90 });
  const end = pad(text(second, font, { size, color: ground }), ...padding);
  // The negative gap pulls the halves together: widths of 400 and 420 make a row of 806.
  const row = hstack([start, end], { gap: -14 });
  return backdrop(row, [[rect(row.width, start.height, { fill: accent, radius: 90 }), 0, 0]]);
}

export const pill = look(draw, [
  [
    'Pill Open',
    ['open', 'sign'],
    { first: 'OPEN', second: '9 to 6', font: 'league-spartan-800', ground: GREEN, accent: '#d9ead9' },
  ],
  [
    'Pill Sale',
    ['sale', 'price'],
    { first: 'SALE', second: '−30%', font: 'poppins-800', ground: RED, accent: '#ffd9d2' },
  ],
  [
    'Pill Member',
    ['shop', 'free'],
    { first: 'Member', second: 'since 2019', font: 'dm-sans-700', accent: '#f0d48c' },
  ],
  [
    'Pill VIP',
    ['party', 'invitation'],
    { first: 'VIP', second: 'Guest List', font: 'playfair-900', ground: INK, accent: '#e5c673' },
  ],
]);
