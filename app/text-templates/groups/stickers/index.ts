import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'stickers',
  name: 'Stickers',
  description:
    'Die-cut words with a white edge: rounds, seals, stars, stamps, holographic and lettering stickers.',
  looks: [],
};

export default group;
