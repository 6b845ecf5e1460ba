/*
 * Draws a framed sign with a row of slanted stripes above and below its words. Stripes and words
 * are laid out against one width, so they stay in line when it changes.
 */
import { type Block, framed, hstack, line, rect, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLACK, YELLOW } from './colours.ts';

interface Hazard {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground?: string;
}

const WIDTH = 760;
/**
 * With stripes 55 wide, thirteen take 715 of the 760; a fourteenth would make 770 and a negative
 * gap.
 */
const STRIPES = 13;

/** A sign between hazard stripes. */
function draw({ main, sub, fonts: [face, small], ground = YELLOW }: Hazard): Block {
  const bar = turn(rect(24, 62, { fill: BLACK }), 35);
  // The room left over is shared by the twelve gaps: (760 - 715) / 12 = 3.75. One bar block fills
  // every place, and the whole row is used twice.
  const stripes = hstack(Array(STRIPES).fill(bar), { gap: (WIDTH - STRIPES * bar.width) / (STRIPES - 1) });
  const words = [
    text(main, face, { fit: WIDTH - 50, color: BLACK }),
    text(sub, small, { fit: WIDTH - 50, color: BLACK, maxSize: 64 }),
  ];
  return framed(vstack([stripes, ...words, stripes], { gap: 34 }), 36, {
    fill: ground,
    stroke: line(BLACK, 10),
  });
}

export const hazard = look(draw, [
  [
    'Hazard Warning',
    ['warning', 'funny'],
    { main: 'WARNING', sub: 'TEENAGER BEHIND THIS DOOR', fonts: ['anton', 'oswald-700'] },
  ],
  [
    'Hazard Caution',
    ['warning', 'sign'],
    { main: 'CAUTION', sub: 'WET FLOOR, DRY HUMOUR', fonts: ['archivo-black', 'montserrat-900'] },
  ],
  [
    'Hazard Keep Out',
    ['warning', 'kids'],
    {
      main: 'KEEP OUT',
      sub: 'GENIUS AT WORK',
      fonts: ['staatliches', 'league-spartan-800'],
      ground: '#ff8a1f',
    },
  ],
  [
    'Hazard No Parking',
    ['no parking', 'warning'],
    { main: 'NO PARKING', sub: 'GARAGE IN USE DAY AND NIGHT', fonts: ['bebas-neue', 'barlow-condensed-600'] },
  ],
]);
