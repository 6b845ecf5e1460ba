import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'tutorial',
  name: 'Posters',
  description: 'Whole posters to begin with.',
  looks: [],
};

export default group;
