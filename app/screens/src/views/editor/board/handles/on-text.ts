import type { Ending } from '../../../../services/open-work/ending.ts';
import type { SceneObject } from '@vantelle/canvas-engine';
import { Point, util } from '@vantelle/canvas-engine/scene';
import type { Place } from '../board.ts';
import type { Guide, Handle, HandleSet } from './handle.ts';

/** A handle in a text's own units, measured from its middle, and what the text gets when it is dragged to a place there. */
export interface TextHandle<Patch> extends Place {
  id: string;
  hint: string;
  drag(to: Place): Patch;
}

/** Puts a text's handles, and the line that they bend, on the page as the text lies there. */
export function onText<Patch>(
  text: SceneObject,
  own: readonly TextHandle<Patch>[],
  line: Omit<Guide, 'matrix'>,
  set: (patch: Patch, how: Ending) => void,
): HandleSet {
  const matrix = text.calcTransformMatrix();
  const toText = util.invertTransform(matrix);
  const handles = own.map(({ id, hint, x, y, drag }): Handle => {
    const place = new Point(x, y).transform(matrix);
    return {
      id,
      hint,
      x: place.x,
      y: place.y,
      // A text keeps its middle while it is bent.
      grab: () => (to, how) => set(drag(new Point(to.x, to.y).transform(toText)), how),
    };
  });
  return { handles, guide: { ...line, matrix } };
}
