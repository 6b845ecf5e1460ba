/*
 * Collects the looks built in two neighbouring modules into one group object and exports it as the
 * default, listing them in an order of its own.
 */
import type { GroupOfLooks } from '../../group.ts';
import { dots, layered, pasted, ransom, strips } from './scraps.ts';
import { cutBlock, envelope, notebook, stackedSheets, sticky, taped } from './sheets.ts';

const group: GroupOfLooks = {
  id: 'paper',
  name: 'Paper Letter',
  description: 'Letters cut from paper, scraps and strips, notes, cards and lined pages.',
  looks: [ransom, layered, sticky, strips, envelope, pasted, taped, notebook, dots, cutBlock, stackedSheets],
};

export default group;
