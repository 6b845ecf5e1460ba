import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import type { SelectionModel } from '../../page/elements/selection-model.ts';

/** Whether only what has an animation of its own moves on a page with this effect. */
export const isOwnEffect = (effect: string | undefined): boolean => !effect || effect === 'own';

/** How an element moves, in a word or two, on a page with this effect. */
export function motionWords({ motion }: SelectionModel, effect: string | undefined): string {
  if (motion?.isGrouped) return 'With its group';
  if (!motion?.type) return isOwnEffect(effect) ? 'None' : "Page's effect";
  if (motion.type === 'none') return isOwnEffect(effect) ? 'None' : 'Still';
  const name = ANIMATIONS.find(({ id }) => id === motion.type)?.name ?? motion.type;
  return motion.timing ? `${name} · custom timing` : name;
}
