/*
 * Describes the handwritten group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'handwritten',
  name: 'Handwritten & Script',
  description: 'Brush scripts, handwriting and soft personal lettering.',
  looks: [],
};

export default group;
