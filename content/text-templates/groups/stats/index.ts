/*
 * Bundles nine looks from two modules into one group object, whose looks array fixes their order,
 * and exports it as default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { bars, chart, counter, score, table } from './charts.ts';
import { badge, big, ring, trio } from './figures.ts';

const group: GroupOfLooks = {
  id: 'stats',
  name: 'Statistics',
  description:
    'Numbers that tell the story: big figures, percentages and bars, cards, rings, comparisons and small charts.',
  looks: [big, ring, chart, bars, trio, badge, counter, table, score],
};

export default group;
