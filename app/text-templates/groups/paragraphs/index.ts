import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'paragraphs',
  name: 'Paragraphs',
  description: 'Longer texts, set so that they are read.',
  looks: [],
};

export default group;
