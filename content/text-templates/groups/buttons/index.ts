/*
 * Gathers the looks of this folder into one group and exports it as the default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { arrow, link } from './arrow.ts';
import { counted, segments, toggle } from './controls.ts';
import { glow } from './glow.ts';
import { iconLead, roundIcon } from './icon.ts';
import { floating, outline, pill, solid } from './plain.ts';
import { offset, raised } from './raised.ts';
import { pair, split, store, twoLines } from './two-parts.ts';

/**
 * A look belongs to the group only if it is listed here, so a new one needs both an import and a
 * place in the list. The two spreads form a single list, in the order written.
 */
const group: GroupOfLooks = {
  id: 'buttons',
  name: 'Buttons',
  description:
    'Calls to action for pages, posts and slides: solid, outline, raised, with an arrow, a price or a second line.',
  looks: [
    ...[solid, glow, raised, twoLines, offset, iconLead, arrow, split, pill],
    ...[outline, floating, pair, store, counted, roundIcon, toggle, segments, link],
  ],
};

export default group;
