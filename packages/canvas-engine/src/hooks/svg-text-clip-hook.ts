import type { SceneObject } from '../contracts.ts';
import { FabricObject, FabricText, holding, hook, once, util } from '../scene.ts';

type Step = (...given: unknown[]) => string;

/** Lets masks cut in an SVG as they do on the canvas: each in its place, also in groups, and holes left open. */
export class SvgTextClipHook {
  static hook(): void {
    once(FabricText, '__qtvPositionedClipText', () => {
      hook(FabricText.prototype, 'toClipPathSVG', writePlaced);
      hook(FabricObject.prototype, '_createBaseClipPathSVGMarkup', writeWithHoles);
      hook(FabricObject.prototype, '_createBaseSVGMarkup', writeMasked);
    });
  }
}

/** The library leaves the transform out, as a text is made of several elements: each of them gets it here. */
function writePlaced(this: FabricText, _own: Step, reviver?: (markup: string) => string): string {
  const placed = holding(this, { opacity: 1 }, () => this._toSVG())
    .join('')
    .replace(/<(text|rect)(?: transform="([^"]*)")?(?=\s)/g, (_tag, name: string, own?: string) => {
      return `<${name} ${this.getSvgTransform(true, own && ` ${own}`)}`;
    });
  return `\t${reviver ? reviver(placed) : placed}`;
}

function writeWithHoles(this: SceneObject, own: Step, ...given: unknown[]): string {
  const markup = own.apply(this, given);
  return this.fillRule === 'evenodd'
    ? markup.replace('transform=', 'clip-rule="evenodd" transform=')
    : markup;
}

/**
 * A mask that is placed on the page stays there, whatever group holds the object that it cuts. Its shapes say so: some
 * programs lose a picture when the mask itself is moved.
 */
function writeMasked(this: SceneObject, own: Step, ...given: unknown[]): string {
  const markup = own.apply(this, given);
  const mask = this.clipPath as (FabricObject & { clipPathId?: string }) | undefined;
  if (!mask?.absolutePositioned || !this.parent) return markup;
  const fromPage = util.matrixToSVG(util.invertTransform(this.parent.calcTransformMatrix()));
  const shapes = new RegExp(`(?<=<clipPath id="${mask.clipPathId}"[^>]*>)[^]*?(?=</clipPath>)`);
  return markup.replace(shapes, (all) => all.replaceAll(/\btransform="/g, `transform="${fromPage} `));
}
