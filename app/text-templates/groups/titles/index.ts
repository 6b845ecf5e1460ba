import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'titles',
  name: 'Titles',
  description: 'Headlines and strong, layered titles.',
  looks: [],
};

export default group;
