import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'textbadge',
  name: 'Text Badge Style',
  description: 'Short words as labels: pills, tags, ribbons, tickets, stickers and speech bubbles.',
  looks: [],
};

export default group;
