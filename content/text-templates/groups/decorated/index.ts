/*
 * Joins the looks of the three neighbouring modules into one group and exports it. The two spread
 * arrays make a single flat list, in the order written here.
 */
import type { GroupOfLooks } from '../../group.ts';
import { bracketed, confetti, cornered, halo, sparkly, starred, sunny, tiled } from './around.ts';
import { lamps } from './lamps.ts';
import { chained, divider, dotted, dottedLine, marked, ribbon } from './lines.ts';

const group: GroupOfLooks = {
  id: 'decorated',
  name: 'Decorated',
  description: 'Words dressed up with sparkles, stars, dots, corners and flourishes.',
  looks: [
    ...[confetti, lamps, divider, sunny, cornered, marked, starred, halo],
    ...[dotted, sparkly, tiled, ribbon, bracketed, chained, dottedLine],
  ],
};

export default group;
