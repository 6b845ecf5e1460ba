import { focusRegion } from '../../controls/keys-and-pointer/regions.ts';
import { inGroup, type Command } from './command.ts';

/** The keys that lead from one part of the window to the next, in the editor and in every studio. */
export const REGION_KEYS: readonly Command[] = inGroup(
  'View',
  {
    id: 'region',
    label: 'From the page to the bars and back',
    combos: ['F6'],
    run: () => focusRegion(1),
    reach: 'everywhere',
  },
  {
    id: 'region-back',
    label: 'The same way backwards',
    combos: ['shift+F6'],
    run: () => focusRegion(-1),
    reach: 'everywhere',
  },
);
