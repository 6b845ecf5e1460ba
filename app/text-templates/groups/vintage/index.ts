import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'vintage',
  name: 'Vintage',
  description: 'Labels, tickets and posters as they were printed long ago.',
  looks: [],
};

export default group;
