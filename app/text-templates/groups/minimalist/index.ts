import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'minimalist',
  name: 'Minimalist',
  description: 'Clean, modern and quiet, with room to breathe.',
  looks: [],
};

export default group;
