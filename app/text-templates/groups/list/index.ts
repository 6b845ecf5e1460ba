import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'list',
  name: 'List',
  description: 'Numbered lists, bullets, checklists and information laid out in rows.',
  looks: [],
};

export default group;
