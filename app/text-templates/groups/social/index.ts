import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'social',
  name: 'Social',
  description:
    'For posts, stories and profiles: handles, follow and subscribe, likes, hashtags, polls, comments and captions.',
  looks: [],
};

export default group;
