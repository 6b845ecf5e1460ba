/*
 * Gathers the looks of four sibling modules into one group and exports it by default. The spreads
 * flatten two rows into one list of fourteen, in the order written.
 */
import type { GroupOfLooks } from '../../group.ts';
import { initial, stat } from './figures.ts';
import { poster, sidebar, split, twoTone } from './pairs.ts';
import { card, disc, glow, pill } from './shapes.ts';
import { big, headed, kicker, outlined } from './words.ts';

const group: GroupOfLooks = {
  id: 'gradient',
  name: 'Gradient',
  description: 'Letters filled with colour that runs from one shade into another.',
  looks: [
    ...[big, card, twoTone, glow, headed, disc, outlined],
    ...[poster, pill, kicker, split, stat, initial, sidebar],
  ],
};

export default group;
