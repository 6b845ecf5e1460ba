import type { GroupOfLooks } from '../../group.ts';
import { poster, twoTone } from './pairs.ts';
import { card, disc, glow, pill } from './shapes.ts';
import { headed, kicker, outlined } from './words.ts';

const group: GroupOfLooks = {
  id: 'gradient',
  name: 'Gradient',
  description: 'Letters filled with colour that runs from one shade into another.',
  looks: [...[card, twoTone, glow, headed, disc, outlined], ...[poster, pill, kicker]],
};

export default group;
