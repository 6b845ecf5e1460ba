/*
 * Holds the id, name and description that present the badge group.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'badge',
  name: 'Badge & Emblem',
  description: 'Stamps, seals, labels and text set around simple shapes.',
  looks: [],
};

export default group;
