import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'retro',
  name: 'Retro & Groovy',
  description: 'Rounded, playful, wavy lettering from the sixties and seventies.',
  looks: [],
};

export default group;
