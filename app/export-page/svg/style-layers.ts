import { isSeveral, type SceneObject, stylePasses, textBoxSvg, withProps } from '@vantelle/canvas-engine';
import { Group, holding } from '@vantelle/canvas-engine/scene';
import { holdsBlended } from './blend-modes.ts';
import { type Restore, rewriteAlone } from './own-writers.ts';

/** The object with its looks, seen through as one thing. */
function withLayers(object: SceneObject, write: () => string): string {
  const { opacity } = object;
  if (opacity >= 1) return layersOf(object, write);
  return `<g opacity="${opacity}">${holding(object, { opacity: 1 }, () => layersOf(object, write))}</g>\n`;
}

/** The object above its looks, which are worked out each time: a tile is written again in other places. */
function layersOf(object: SceneObject, write: () => string): string {
  const isBlended = object instanceof Group && holdsBlended(object);
  // The members of a copy that has a bitmap don't blend with the copies below it.
  const writeApart = () =>
    isBlended && object.shouldCache() ? `<g style="isolation:isolate">${write()}</g>\n` : write();
  const copies = stylePasses(object).map((pass) => withProps(object, pass, writeApart));
  return textBoxSvg(object) + copies.join('') + writeApart();
}

/** Writes the box behind an object and a copy for each of its extra shadows, glows and outlines, then the object itself. */
export const writeStyleLayers = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object.visible && isSeveral(object))
    .map((object) => rewriteAlone(object, (write) => withLayers(object, write)));
