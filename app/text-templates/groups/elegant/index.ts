/*
 * Describes the elegant group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'elegant',
  name: 'Elegant & Luxury',
  description: 'Refined serifs, fine spacing and an upmarket feel.',
  looks: [],
};

export default group;
