/*
 * Gathers the fourteen looks of blocks.ts and lines.ts into one group. The two spreads flatten
 * into a single list, in the order written.
 */
import type { GroupOfLooks } from '../../group.ts';
import { chapter, marked, numbered, sleeve, split, taped, threeLines, underlined } from './blocks.ts';
import { echo, kicker, pair, sandwich, stepped, tagline } from './lines.ts';

const group: GroupOfLooks = {
  id: 'titles',
  name: 'Titles',
  description: 'Headlines and strong, layered titles.',
  looks: [
    ...[pair, kicker, sleeve, tagline, taped, echo, chapter],
    ...[threeLines, marked, sandwich, numbered, split, underlined, stepped],
  ],
};

export default group;
