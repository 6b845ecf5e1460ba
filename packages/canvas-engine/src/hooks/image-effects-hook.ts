import {
  contentKey,
  drawWithEffects,
  effectsSvg,
  forgetEffects,
  outlineReach,
  pictureEffects,
} from '../looks/picture-effects.ts';
import { type DrawContext, FabricImage, Group, holding, hook, once } from '../scene.ts';

type Step = (...given: unknown[]) => unknown;
type BitmapSize = ReturnType<FabricImage['_getCacheCanvasDimensions']>;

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
      hook(FabricImage.prototype, '_getCacheCanvasDimensions', makeRoomForOutline);
      hook(Group.prototype, 'drawObject', drawShape);
      // The bitmap with the effects is kept already, and a second one would end at the shape's own edge.
      hook(Group.prototype, 'shouldCache', function (own) {
        return pictureEffects(this) ? this.needsItsOwnCache() : own.call(this);
      });
      hook(Group.prototype, '_toSVG', writeShape);
    });
  }
}

/** A picture with a mask is drawn on a bitmap first, which would end at the picture's own edge. */
function makeRoomForOutline(this: FabricImage, own: () => BitmapSize): BitmapSize {
  const size = own.call(this);
  const room = 2 * outlineReach(this);
  if (!room) return size;
  const [width, height] = [size.width + room * size.zoomX, size.height + room * size.zoomY].map(Math.ceil);
  return { ...size, width: width!, height: height! };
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
