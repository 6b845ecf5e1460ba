import type { SceneObject } from '../contracts.ts';
import { FabricObject, FabricText, holding, hook, once, type TMat2D, util } from '../scene.ts';

type Step = (...given: unknown[]) => string;
type Mask = FabricObject & { clipPathId?: string };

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
  // What cuts the mask itself stands round the object that it cuts.
  const markup = holding(this, { clipPath: undefined }, () => own.apply(this, given));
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
  const mask = this.clipPath as Mask | undefined;
  if (!mask) return markup;
  const fromPage = this.parent
    ? util.invertTransform(this.parent.calcTransformMatrix())
    : util.createTranslateMatrix(0);
  const shapes = new RegExp(`(?<=<clipPath id="${mask.clipPathId}"[^>]*>)[^]*?(?=</clipPath>)`);
  const isMoved = mask.absolutePositioned && this.parent;
  const masked = isMoved ? markup.replace(shapes, (all) => movedBy(fromPage, all)) : markup;
  return mask.clipPath ? cutAgain(this, mask, masked, fromPage) : masked;
}

const movedBy = (matrix: TMat2D, shapes: string): string =>
  shapes.replaceAll(/\btransform="/g, `transform="${util.matrixToSVG(matrix)} `);

/** Cuts an object out by what cuts its mask, and by what cuts that. */
function cutAgain(object: SceneObject, mask: Mask, markup: string, fromPage: TMat2D): string {
  const { multiplyTransformMatrices: multiply } = util;
  let frame = mask.absolutePositioned ? fromPage : object.calcOwnMatrix();
  let cut = markup;
  for (let outer = mask; outer.clipPath; outer = outer.clipPath as Mask) {
    const inner = outer.clipPath as Mask;
    frame = inner.absolutePositioned ? fromPage : multiply(frame, outer.calcOwnMatrix());
    inner.clipPathId = `${outer.clipPathId}_in`;
    const shapes = movedBy(frame, inner.toClipPathSVG());
    cut = `<g clip-path="url(#${inner.clipPathId})">\n<clipPath id="${inner.clipPathId}">\n${shapes}</clipPath>\n${cut}</g>\n`;
  }
  return cut;
}
