import type { SelectionModel } from '../../../page/elements/selection-model.ts';
import { blendName } from '../../../../../controls/colour/blend-modes.table.ts';

/** Whether an element is see-through, or mixes with what lies below it. */
export const isBlended = ({ opacity, blend }: Pick<SelectionModel, 'opacity' | 'blend'>): boolean =>
  opacity < 0.995 || blend.op !== 'source-over' || blend.download !== null;

/** How an element is blended, in a few words; empty for one that isn't. */
export const blendWords = ({ opacity, blend }: Pick<SelectionModel, 'opacity' | 'blend'>): string =>
  [
    opacity < 0.995 && `${Math.round(opacity * 100)}% opacity`,
    blend.op !== 'source-over' && blendName(blend.op),
    blend.download && 'cut out in download',
  ]
    .filter(Boolean)
    .join(' · ');
