import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'speech',
  name: 'Speech Bubbles',
  description:
    'Said, thought, shouted and texted: round and comic bubbles, thought clouds, bursts and chat messages.',
  looks: [],
};

export default group;
