/*
 * Gathers the looks of the neighbouring modules into one group with its id, name and description.
 * The list mixes the modules, so the order of the looks is set here and not where they are drawn.
 */
import type { GroupOfLooks } from '../../group.ts';
import { askBox, bioLink, story, subscribe, swipe } from './calls.ts';
import { likes, poll, rating } from './numbers.ts';
import { comment, post } from './people.ts';
import { counts, follow, handle, hashtag, live } from './profiles.ts';

const group: GroupOfLooks = {
  id: 'social',
  name: 'Social',
  description:
    'For posts, stories and profiles: handles, follow and subscribe, likes, hashtags, polls, comments and captions.',
  looks: [
    ...[story, likes, post, poll, swipe, askBox],
    ...[handle, subscribe, rating, hashtag, comment, bioLink],
    ...[follow, counts, live],
  ],
};

export default group;
