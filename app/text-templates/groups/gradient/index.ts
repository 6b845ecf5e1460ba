/*
 * Describes the gradient group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'gradient',
  name: 'Gradient',
  description: 'Letters filled with colour that runs from one shade into another.',
  looks: [],
};

export default group;
