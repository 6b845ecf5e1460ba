/*
 * Gathers the looks from the three drawing modules into the retro group and exports it as the
 * default; the array mixes the modules in a hand-set order.
 */
import type { GroupOfLooks } from '../../group.ts';
import { peace, rainbow } from './arcs.ts';
import { button, capsule, checker, neon, sunrise, window70s } from './frames.ts';
import { fat, sign, stripes, tilted } from './letters.ts';

const group: GroupOfLooks = {
  id: 'retro',
  name: 'Retro & Groovy',
  description: 'Rounded, playful, wavy lettering from the sixties and seventies.',
  looks: [sunrise, rainbow, sign, window70s, stripes, neon, button, fat, capsule, peace, checker, tilted],
};

export default group;
