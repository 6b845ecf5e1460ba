import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import type { SelectionModel } from '../../../state/bridge/selection-model.ts';

export const PAGE_DECIDES = "Page's effect";

/** How an element moves, in a word or two. */
export function motionWords({ motion }: SelectionModel): string {
  if (!motion?.type) return PAGE_DECIDES;
  if (motion.type === 'none') return 'Still';
  const name = ANIMATIONS.find(({ id }) => id === motion.type)?.name ?? motion.type;
  return motion.timing ? `${name} · own timing` : name;
}
