/*
 * Bundles ten looks from three modules into one group object, whose looks array mixes the modules
 * freely and fixes the order, and exports it as default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { lettering, stacked, stamp } from './cut-letters.ts';
import { diamondSticker, dieCut, holo, oval, round } from './plates.ts';
import { offer, seal } from './stars.ts';

const group: GroupOfLooks = {
  id: 'stickers',
  name: 'Stickers',
  description:
    'Die-cut words with a white edge: rounds, seals, stars, stamps, holographic and lettering stickers.',
  looks: [dieCut, round, seal, stacked, lettering, holo, offer, oval, stamp, diamondSticker],
};

export default group;
