/*
 * Builds a two-part pill badge: a filled inner pill holding the first text, then the second text
 * in the same colour, all on a lighter outer pill. The inner pill is measured from its text, and
 * the outer radius follows from that height, so the sizes must be worked out in this order. The
 * exported list pairs titles and tags with the values that draw takes.
 */
import { type Block, drawing, framed, gap, hstack, line, lineOf, over, rect } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, INK, NAVY, RED, WHITE } from './colours.ts';

interface Pill {
  first: string;
  second: string;
  font: string;
  ground?: string;
  accent?: string;
}

const SIZE = 116;
const EDGE = 18;

/** A long pill with a dark one in it. */
function draw({ first, second, font, ground = NAVY, accent = GOLD }: Pill): Block {
  const words = lineOf(first, font, SIZE, WHITE);
  const height = words.height + 120;
  // Half the height as radius makes the ends full half circles, whatever font sets the height.
  const start = over(rect(words.width + 130, height, { fill: ground, radius: height / 2 }), words);
  const row = hstack([start, gap(54), lineOf(second, font, SIZE, ground), gap(64)]);
  // The frame adds EDGE on each side, so its radius grows by EDGE too. With words 84 high, the
  // inner pill is 204 high with radius 102, and the outer one is 240 high with radius 120.
  return drawing(framed(row, EDGE, { fill: accent, radius: height / 2 + EDGE, stroke: line(ground, 8) }));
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
