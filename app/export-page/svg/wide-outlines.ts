import { isText, type SceneObject, wideOutline } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { type Restore, rewriteAlone } from './own-writers.ts';

/** Writes wide outlines of letters without holes, as the canvas draws them: a text is written with each of its outlines in turn. */
export const closeWideOutlines = (objects: readonly SceneObject[]): Restore[] =>
  objects.flatMap((text) =>
    isText(text) ? rewriteAlone(text, (write) => holding(text, wideOutline(text), write)) : [],
  );
