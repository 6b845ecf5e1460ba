import type { SceneObject } from '../contracts.ts';
import { holding, hook, once, StaticCanvas } from '../scene.ts';

/** A group's members, or the records that a tiled object keeps of its tiles under the same name. */
type Listing = SceneObject & { _objects?: { type?: string; object?: SceneObject }[] };

/** Lets the font faces of an SVG reach the texts in tiled objects. */
export class SvgFontFacesHook {
  static hook(): void {
    once(StaticCanvas, '__qtvPatternSafeFontFaces', () => {
      hook(StaticCanvas.prototype, 'createSVGFontFacesMarkup', function (own) {
        const write = () => own.call(this);
        return tiledAmong(this._objects).reduce(
          (step, tiled) => () => withTilesAsMembers(tiled, step),
          write,
        )();
      });
    });
  }
}

const isTiled = ({ _objects }: Listing): boolean => !!_objects?.some((entry) => !entry.type && entry.object);

/** The tiled objects on a page, in groups too. */
const tiledAmong = (objects: readonly Listing[]): Listing[] =>
  objects.flatMap((object) =>
    isTiled(object) ? [object] : tiledAmong((object._objects ?? []) as Listing[]),
  );

function withTilesAsMembers(tiled: Listing, step: () => string): string {
  const tiles = tiled._objects!.map(({ object }) => object).filter((tile) => tile && tile !== tiled);
  return holding(tiled, { _objects: tiles }, step);
}
