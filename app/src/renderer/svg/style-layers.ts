import { type SceneObject, stylePasses, textBoxSvg, withProps } from '@vantelle/canvas-engine';
import { type Restore, rewriteAlone } from './own-writers.ts';

/** Writes the box behind an object and a copy for each of its extra shadows, glows and outlines, then the object itself. */
export const writeStyleLayers = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object.visible)
    .flatMap((object) => {
      const passes = stylePasses(object);
      const box = textBoxSvg(object);
      if (!box && passes.length === 0) return [];
      return [
        rewriteAlone(object, (write) => {
          const copies = passes.map((pass) => withProps(object, pass, write));
          return box + copies.join('') + write();
        }),
      ];
    });
