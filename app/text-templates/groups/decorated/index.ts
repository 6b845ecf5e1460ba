/*
 * Describes the decorated group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'decorated',
  name: 'Decorated',
  description: 'Words dressed up with sparkles, stars, dots, corners and flourishes.',
  looks: [],
};

export default group;
