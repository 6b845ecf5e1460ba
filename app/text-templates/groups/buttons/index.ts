/*
 * Describes the buttons group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'buttons',
  name: 'Buttons',
  description:
    'Calls to action for pages, posts and slides: solid, outline, raised, with an arrow, a price or a second line.',
  looks: [],
};

export default group;
