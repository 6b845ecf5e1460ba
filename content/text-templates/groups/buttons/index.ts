import type { GroupOfLooks } from '../../group.ts';
import { arrow } from './arrow.ts';
import { glow } from './glow.ts';
import { iconLead } from './icon.ts';
import { floating, outline, pill, solid } from './plain.ts';
import { offset, raised } from './raised.ts';
import { split, twoLines } from './two-parts.ts';

const group: GroupOfLooks = {
  id: 'buttons',
  name: 'Buttons',
  description:
    'Calls to action for pages, posts and slides: solid, outline, raised, with an arrow, a price or a second line.',
  looks: [...[solid, glow, raised, twoLines, offset, iconLead, arrow, split, pill], ...[outline, floating]],
};

export default group;
