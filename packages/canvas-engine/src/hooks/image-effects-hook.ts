import {
  contentKey,
  drawWithEffects,
  effectsSvg,
  forgetEffects,
  pictureEffects,
} from '../looks/picture-effects.ts';
import { type DrawContext, FabricImage, Group, holding, hook, once } from '../scene.ts';

type Step = (...given: unknown[]) => unknown;

/** Draws the gradient and the outline of pictures, and of shapes that are made of several parts. */
export class ImageEffectsHook {
  static hook(): void {
    once(FabricImage, '__qtvEffects', () => {
      hook(FabricImage.prototype, '_render', drawPicture);
      hook(FabricImage.prototype, '_toSVG', writePicture);
      hook(FabricImage.prototype, 'applyFilters', function (own, filters) {
        own.call(this, filters);
        forgetEffects(this);
      });
      hook(Group.prototype, 'drawObject', drawShape);
      // The bitmap with the effects is kept already, and a second one would end at the shape's own edge.
      hook(Group.prototype, 'shouldCache', function (own) {
        return pictureEffects(this) ? this.needsItsOwnCache() : own.call(this);
      });
      hook(Group.prototype, '_toSVG', writeShape);
    });
  }
}

function drawPicture(this: FabricImage, own: Step, context: CanvasRenderingContext2D): void {
  const effects = pictureEffects(this);
  if (!effects) return void own.call(this, context);
  context.imageSmoothingEnabled = this.imageSmoothing;
  if (!this.isMoving && this.resizeFilter && this._needsResize()) this.applyResizeFilters();
  drawWithEffects(this, context, effects, (bitmap) => this._renderFill(bitmap), contentKey(this));
}

/** The picture goes in as it is, with its outline below it and its gradient above. */
function writePicture(this: FabricImage, own: Step): string[] {
  const effects = pictureEffects(this);
  if (!effects) return own.call(this) as string[];
  const pieces = holding(this, { stroke: null, strokeDashArray: null }, () => own.call(this) as string[]);
  const { below, above, isWhole } = effectsSvg(this, effects, (bitmap) => this._renderFill(bitmap));
  // The group takes the style that the library would put on the picture.
  const plain = isWhole ? [] : pieces.filter((piece) => piece !== 'COMMON_PARTS');
  return ['<g ', 'COMMON_PARTS', '>\n', below, ...plain, above, '</g>\n'];
}

const drawMembers = (group: Group, context: CanvasRenderingContext2D): void =>
  holding(group, { _transformDone: true }, () => group.forEachObject((member) => member.render(context)));

function drawShape(
  this: Group,
  own: Step,
  context: CanvasRenderingContext2D,
  forClipping: boolean | undefined,
  around: DrawContext,
): void {
  const effects = forClipping ? undefined : pictureEffects(this);
  if (!effects) return void own.call(this, context, forClipping, around);
  this._renderBackground(context);
  drawWithEffects(this, context, effects, (bitmap) => drawMembers(this, bitmap), contentKey(this));
  this._drawClipPath(context, this.clipPath, around);
}

function writeShape(this: Group, own: Step, reviver: unknown): string[] {
  const pieces = own.call(this, reviver) as string[];
  const effects = pictureEffects(this);
  if (!effects) return pieces;
  const { below, above, isWhole } = effectsSvg(this, effects, (bitmap) => drawMembers(this, bitmap));
  const opening = pieces.findIndex((piece) => piece.endsWith('>\n')) + 1;
  const members = isWhole ? [] : pieces.slice(opening, -1);
  return [...pieces.slice(0, opening), below, ...members, above, ...pieces.slice(-1)];
}
