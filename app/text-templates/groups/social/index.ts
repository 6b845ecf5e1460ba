import type { GroupOfLooks } from '../../group.ts';
import { askBox, bioLink, hashtag, story, subscribe, swipe } from './calls.ts';
import { counts, likes, live, poll, rating } from './numbers.ts';
import { comment, follow, handle, post } from './people.ts';

const group: GroupOfLooks = {
  id: 'social',
  name: 'Social',
  description:
    'For posts, stories and profiles: handles, follow and subscribe, likes, hashtags, polls, comments and captions.',
  looks: [
    ...[story, likes, post, handle, poll, swipe, hashtag, askBox],
    ...[follow, subscribe, rating, comment, bioLink, counts, live],
  ],
};

export default group;
