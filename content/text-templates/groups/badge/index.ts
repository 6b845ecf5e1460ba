/*
 * Gathers the badge looks into the one group that the library shows.
 */
import type { GroupOfLooks } from '../../group.ts';
import { banner } from './banner.ts';
import { crest } from './crest.ts';
import { dotted } from './dotted.ts';
import { oval } from './oval.ts';
import { pill } from './pill.ts';
import { point } from './point.ts';
import { ring } from './ring.ts';
import { seal } from './seal.ts';
import { solid } from './solid.ts';
import { stamp } from './stamp.ts';
import { tag } from './tag.ts';

/**
 * The order of looks is the order of display: the first template of each comes before any second
 * one, so moving a look moves its templates throughout the group.
 */
const group: GroupOfLooks = {
  id: 'badge',
  name: 'Badge & Emblem',
  description: 'Stamps, seals, labels and text set around simple shapes.',
  looks: [ring, seal, solid, crest, banner, stamp, tag, oval, point, dotted, pill],
};

export default group;
