/*
 * Gathers the sign looks from four modules into one group and exports it as the default. The three
 * spread rows flatten into a single list of nineteen, so the row breaks affect only how the source
 * reads.
 */
import type { GroupOfLooks } from '../../group.ts';
import { chalk, hanging, kraft, nameTag, notice, plaque, roomNumber } from './door.ts';
import { arrowBoard, house, stall, tearOff, yardSign } from './yard.ts';
import { tent, wifi } from './table.ts';
import { exit, roundSign, signpost, street, warning } from './street.ts';

const group: GroupOfLooks = {
  id: 'signs',
  name: 'Signs & Labels',
  description:
    'Street and road signs, door plaques, name tags, shelf and jar labels, open signs and wayfinding.',
  looks: [
    ...[hanging, street, warning, nameTag, signpost, chalk, kraft],
    ...[yardSign, house, tent, stall, arrowBoard, wifi, tearOff],
    ...[plaque, roundSign, notice, roomNumber, exit],
  ],
};

export default group;
