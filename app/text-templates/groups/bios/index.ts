/*
 * Describes the bios group as plain data, with an empty list of looks.
 */
import type { GroupOfLooks } from '../../group.ts';

const group: GroupOfLooks = {
  id: 'bios',
  name: 'Bios',
  description: 'Names, roles, signatures and a few words about people.',
  looks: [],
};

export default group;
