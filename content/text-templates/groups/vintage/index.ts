/*
 * Gathers the looks of the three drawing files beside it into one group, in an order of its own,
 * so a new look must be both imported and listed here.
 */
import type { GroupOfLooks } from '../../group.ts';
import { masthead, notice, poster, woodType } from './bills.ts';
import { deco, stamp, telegram, ticket } from './keepsakes.ts';
import { apothecary, arched, crossed, luggage, oval, sided } from './labels.ts';

const group: GroupOfLooks = {
  id: 'vintage',
  name: 'Vintage',
  description: 'Labels, tickets and posters as they were printed long ago.',
  looks: [
    poster,
    oval,
    ticket,
    arched,
    deco,
    woodType,
    apothecary,
    stamp,
    sided,
    luggage,
    masthead,
    notice,
    crossed,
    telegram,
  ],
};

export default group;
