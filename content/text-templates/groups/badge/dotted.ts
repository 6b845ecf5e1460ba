/*
 * Sets a ring of dots round a thin circle, with main words, an ornamented line and a small line in
 * the middle. The dots are placed by angle from the top left corner of an empty square, which
 * gives the badge its size.
 */
import {
  type Block,
  circle,
  diamond,
  flourish,
  gap,
  line,
  over,
  scatter,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREEN, INK, RED } from './colours.ts';

interface Dotted {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ink?: string;
  dots?: number;
}

const ACROSS = 720;
const DOT = 20;

/** A ring of dots, like the bulbs round a mirror. */
function draw({ main, sub, fonts: [face, small], ink = GREEN, dots = 36 }: Dotted): Block {
  // The dots' middles lie 340 from the centre, which keeps each dot 10 inside the square's edge,
  // so scatter has no need to enlarge the box.
  const reach = ACROSS / 2 - DOT;
  const bulbs = Array.from({ length: dots }, (_, index) => {
    // The share of a turn never reaches 1, so the last dot does not land on the first. With 36
    // dots they are 10 degrees apart, starting at the right.
    const angle = (index / dots) * 2 * Math.PI;
    const at = (share: number) => ACROSS / 2 + reach * share - DOT / 2;
    return [circle(DOT, { fill: ink }), at(Math.cos(angle)), at(Math.sin(angle))] as [Block, number, number];
  });
  const words = [
    text(main, face, { fit: ACROSS * 0.66, color: ink, maxSize: 190 }),
    flourish(ACROSS * 0.46, diamond(24, ink), 3, ink),
    text(sub, small, { size: 46, track: 140, color: ink }),
  ];
  const ring = over(
    scatter(gap(ACROSS, ACROSS), bulbs),
    circle(ACROSS - 96, { fill: null, stroke: line(ink, 5) }),
  );
  return over(ring, vstack(words, { gap: 30 }));
}

export const dotted = look(draw, [
  [
    'Dotted Circus',
    ['kids', 'party'],
    { main: 'Circus', sub: 'IN TOWN TONIGHT', fonts: ['rye', 'bebas-neue'], ink: RED },
  ],
  [
    'Dotted Herbal',
    ['label', 'wellness', 'garden'],
    { main: 'Herbal Tea', sub: 'MINT & LEMON', fonts: ['great-vibes', 'montserrat-600'] },
  ],
  [
    'Dotted Vinyl',
    ['music', 'shop'],
    { main: 'VINYL', sub: 'OLD & NEW', fonts: ['righteous', 'poppins-500'], ink: INK },
  ],
]);
