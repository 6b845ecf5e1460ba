import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'stats',
  name: 'Statistics',
  description:
    'Numbers that tell the story: big figures, percentages and bars, cards, rings, comparisons and small charts.',
  looks: [],
};

export default group;
