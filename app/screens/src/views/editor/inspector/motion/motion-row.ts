import { DesignStore } from '../../../../services/open-work/design-store.ts';
import type { Services } from '../../../../services/host/services.ts';
import type { InspectorPanel } from '../inspector-panel.ts';
import { canMove } from './can-move.ts';
import { isOwnEffect, motionWords } from './motion-words.ts';

const effectOf = (get: Services) => get(DesignStore).page()?.effect;

/** The row of how an element moves when its design is played. */
export const motionRow = (subject: 'text' | 'image' | 'shape'): InspectorPanel => ({
  subject,
  key: 'animation',
  title: 'Animation',
  icon: 'motion',
  group: 9,
  // For a text the panel says why nothing moves.
  allowed: (_chosen, get) => subject === 'text' || canMove(get),
  value: (chosen, get) => motionWords(chosen, effectOf(get)),
  inUse: ({ motion }, get) =>
    !!motion?.type && !motion.isGrouped && !(motion.type === 'none' && isOwnEffect(effectOf(get))),
  load: async () => (await import('./motion-panel.component.ts')).MotionPanel,
});
