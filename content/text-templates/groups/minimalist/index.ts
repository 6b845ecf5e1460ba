/*
 * Gathers the looks of this folder into one group object and exports it as the default, drawing
 * nothing itself.
 */
import type { GroupOfLooks } from '../../group.ts';
import { card } from './card.ts';
import { corner } from './corner.ts';
import { dated } from './dated.ts';
import { divided } from './divided.ts';
import { hairline } from './hairline.ts';
import { point } from './point.ts';
import { sentence } from './sentence.ts';
import { sideways } from './sideways.ts';
import { signed } from './signed.ts';
import { spot } from './spot.ts';
import { square } from './square.ts';
import { weights } from './weights.ts';
import { wide } from './wide.ts';

/**
 * The two spread arrays join into a single list in the order written, which differs from the order
 * of the imports. A new look must be imported and added here to belong to the group.
 */
const group: GroupOfLooks = {
  id: 'minimalist',
  name: 'Minimalist',
  description: 'Clean, modern and quiet, with room to breathe.',
  looks: [
    ...[point, square, sideways, wide, weights, spot, dated],
    ...[corner, sentence, divided, hairline, signed, card],
  ],
};

export default group;
