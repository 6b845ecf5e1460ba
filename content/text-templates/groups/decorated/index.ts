import type { GroupOfLooks } from '../../group.ts';
import { bracketed, confetti, cornered, sparkly, starred } from './around.ts';
import { lamps } from './lamps.ts';
import { divider, dotted, marked, ribbon } from './lines.ts';

const group: GroupOfLooks = {
  id: 'decorated',
  name: 'Decorated',
  description: 'Words dressed up with sparkles, stars, dots, corners and flourishes.',
  looks: [...[confetti, lamps, divider, cornered, marked, starred], ...[dotted, sparkly, ribbon, bracketed]],
};

export default group;
