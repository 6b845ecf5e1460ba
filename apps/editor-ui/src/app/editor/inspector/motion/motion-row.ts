import type { InspectorPanel } from '../inspector-panel.ts';
import { motionWords, PAGE_DECIDES } from './motion-words.ts';

/** The row of how an element moves when its design is played. */
export const motionRow = (subject: 'text' | 'image' | 'shape'): InspectorPanel => ({
  ...{ subject, key: 'animation', title: 'Animation', icon: 'motion', group: 9 },
  value: motionWords,
  inUse: (chosen) => motionWords(chosen) !== PAGE_DECIDES,
  load: async () => (await import('./motion-panel.component.ts')).MotionPanel,
});
