/*
 * Gathers the looks of points.ts and tables.ts into one group, exported as the default because
 * loadGroup reads that from the folder's index.ts.
 */
import type { GroupOfLooks } from '../../group.ts';
import { bullets, checks, dots, numbered, ranks } from './points.ts';
import { columns, pills, prices, schedule, steps, timeline } from './tables.ts';

const group: GroupOfLooks = {
  id: 'list',
  name: 'List',
  description: 'Numbered lists, bullets, checklists and information laid out in rows.',
  looks: [checks, prices, columns, dots, schedule, bullets, timeline, ranks, pills, steps, numbered],
};

export default group;
