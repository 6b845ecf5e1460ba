import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'paper',
  name: 'Paper Letter',
  description: 'Letters cut from paper, scraps and strips, notes, cards and lined pages.',
  looks: [],
};

export default group;
