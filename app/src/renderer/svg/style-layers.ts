import { type SceneObject, stylePasses, textBoxSvg, withProps } from '@vantelle/canvas-engine';
import { type Restore, rewriteAlone } from './own-writers.ts';

/** The object with its looks. They are worked out each time: a tile is written again in other places. */
function withLayers(object: SceneObject, write: () => string): string {
  const copies = stylePasses(object).map((pass) => withProps(object, pass, write));
  return textBoxSvg(object) + copies.join('') + write();
}

/** Writes the box behind an object and a copy for each of its extra shadows, glows and outlines, then the object itself. */
export const writeStyleLayers = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object.visible && (textBoxSvg(object) || stylePasses(object).length > 0))
    .map((object) => rewriteAlone(object, (write) => withLayers(object, write)));
