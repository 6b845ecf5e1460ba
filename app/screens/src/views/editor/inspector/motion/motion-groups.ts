import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import type { AnimationKind } from '@vantelle/canvas-engine/player/records';
import { momentOf } from './moment.ts';

/** Some elements can't move like this: a text through which a picture shows, and what has no line to draw. */
type Group = 'text' | 'drawing' | 'entrance' | 'loop' | 'exit';

const GROUPS: readonly { id: Group; name: string; hint?: string }[] = [
  { id: 'text', name: 'Text' },
  { id: 'drawing', name: 'Drawing', hint: 'along its line' },
  { id: 'entrance', name: 'Arriving' },
  { id: 'loop', name: 'Repeating' },
  { id: 'exit', name: 'Leaving' },
];

const groupOf = ({ id, family }: AnimationKind): Group => (id === 'draw-on' ? 'drawing' : family);

/** Every animation with a picture of it, in the order in which they are offered. */
export const MOTION_GROUPS = GROUPS.map((group) => ({
  ...group,
  kinds: ANIMATIONS.filter((kind) => groupOf(kind) === group.id).map((kind) => ({
    id: kind.id,
    name: kind.name,
    moment: momentOf(kind),
  })),
}));
