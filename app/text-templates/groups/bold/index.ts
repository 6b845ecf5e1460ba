/*
 * Describes the bold group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'bold',
  name: 'Bold & Impact',
  description: 'Heavy, high-contrast type that grabs attention.',
  looks: [],
};

export default group;
