import type { GroupOfLooks } from '../../group.ts';
import { lettering, peel, stacked, stamp } from './cut-letters.ts';
import { diamondSticker, dieCut, holo, oval, round } from './plates.ts';
import { offer, seal, sparkly, starSticker } from './stars.ts';

const group: GroupOfLooks = {
  id: 'stickers',
  name: 'Stickers',
  description:
    'Die-cut words with a white edge: rounds, seals, stars, stamps, holographic and lettering stickers.',
  looks: [
    dieCut,
    round,
    seal,
    stacked,
    lettering,
    holo,
    offer,
    oval,
    sparkly,
    stamp,
    diamondSticker,
    starSticker,
    peel,
  ],
};

export default group;
