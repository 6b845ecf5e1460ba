import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import type { Family } from '@vantelle/canvas-engine/player/records';
import { momentOf } from './moment.ts';

const GROUPS: readonly { family: Family; name: string }[] = [
  { family: 'text', name: 'Text' },
  { family: 'entrance', name: 'Arriving' },
  { family: 'loop', name: 'Repeating' },
  { family: 'exit', name: 'Leaving' },
];

/** Every animation with a picture of it, in the order in which they are offered. */
export const MOTION_GROUPS = GROUPS.map(({ family, name }) => ({
  ...{ family, name },
  kinds: ANIMATIONS.filter((kind) => kind.family === family).map((kind) => ({
    ...{ id: kind.id, name: kind.name },
    moment: momentOf(kind),
  })),
}));
