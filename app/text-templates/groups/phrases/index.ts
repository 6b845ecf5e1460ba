import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'phrases',
  name: 'Phrases',
  description:
    'Sayings set as type: script over capitals, stacked words, quotes, highlights, outlines and glowing words.',
  looks: [],
};

export default group;
