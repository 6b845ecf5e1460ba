/*
 * Gathers the looks of thirteen sibling modules into one group and exports it by default. The two
 * spread rows flatten into a single list, in the order written. A new module has to be both
 * imported and listed here to join the group.
 */
import type { GroupOfLooks } from '../../group.ts';
import { chalk } from './chalk.ts';
import { circled } from './circled.ts';
import { duet } from './duet.ts';
import { headline } from './headline.ts';
import { layered } from './layered.ts';
import { notebook } from './notebook.ts';
import { scatter } from './scatter.ts';
import { signed } from './signed.ts';
import { slant } from './slant.ts';
import { sticky } from './sticky.ts';
import { swept } from './swept.ts';
import { tall } from './tall.ts';
import { wish } from './wish.ts';

const group: GroupOfLooks = {
  id: 'handwritten',
  name: 'Handwritten & Script',
  description: 'Brush scripts, handwriting and soft personal lettering.',
  looks: [
    ...[headline, layered, sticky, scatter, wish, chalk, slant],
    ...[tall, swept, circled, duet, notebook, signed],
  ],
};

export default group;
