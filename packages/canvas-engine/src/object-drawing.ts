/**
 * Draws plain shapes and texts with the browser's own calls. The library's way to them allows for everything that an
 * object can have, and takes several times as long on a crowded page.
 */
import type { SceneObject } from './contracts.ts';
import { BaseFabricObject, FabricText, hook, StaticCanvas, type TMat2D } from './scene.ts';

/** What objects have when nothing else is said. The canvas starts with it, so that they needn't set it. */
const MITER_LIMIT = 4;

type Context = CanvasRenderingContext2D;
type Step = (...given: unknown[]) => void;

/** Lets the library draw what is plain without its detours. */
export function drawDirectly(): void {
  const { drawObject } = BaseFabricObject.prototype;
  hook(BaseFabricObject.prototype, 'render', function (this: SceneObject, own, context: Context) {
    // A class with a drawing of its own keeps it.
    if (this.drawObject === drawObject && isPlain(this)) render(this, context);
    else own.call(this, context);
  });
  hook(BaseFabricObject.prototype, 'calcOwnMatrix', ownMatrix);
  hook(BaseFabricObject.prototype, '_renderFill', renderFill);
  hook(BaseFabricObject.prototype, '_renderStroke', renderStroke);
  hook(FabricText.prototype, '_renderTextFill', renderLetters);
  hook(StaticCanvas.prototype, '_renderObjects', function (own, context: Context, objects) {
    // Each text would else set the direction anew, and with it the style of the whole canvas element.
    Object.assign(context, { direction: 'ltr', miterLimit: MITER_LIMIT });
    own.call(this, context, objects);
  });
}

const isPlain = (object: SceneObject): boolean =>
  !object.group &&
  !object.shadow &&
  !object.backgroundColor &&
  !object.selectionBackgroundColor &&
  object.globalCompositeOperation === 'source-over' &&
  !object.shouldCache();

function render(object: SceneObject, context: Context): void {
  if (object.isNotVisible() || (object.canvas?.skipOffscreen && !object.isOnScreen())) return;
  context.save();
  object.transform(context);
  if (object.opacity < 1) context.globalAlpha *= object.opacity;
  object._removeCacheCanvas();
  object._render(context);
  object.dirty = false;
  context.restore();
}

function renderFill(this: SceneObject, own: Step, context: Context): void {
  if (typeof this.fill !== 'string' || !this.fill) return own.call(this, context);
  context.fillStyle = this.fill;
  context.fill(this.fillRule);
}

function renderStroke(this: SceneObject, own: Step, context: Context): void {
  const { stroke, strokeWidth, strokeLineCap, strokeLineJoin, strokeMiterLimit, strokeDashArray } = this;
  const { scaleX, scaleY, group, shadow } = this;
  const isScaled = this.strokeUniform && (scaleX !== 1 || scaleY !== 1 || !!group);
  if (typeof stroke !== 'string' || !stroke || !strokeWidth || isScaled || shadow || strokeDashArray)
    return own.call(this, context);
  context.strokeStyle = stroke;
  context.lineWidth = strokeWidth;
  if (strokeLineCap !== 'butt') context.lineCap = strokeLineCap;
  if (strokeLineJoin !== 'miter') context.lineJoin = strokeLineJoin;
  if (strokeMiterLimit !== MITER_LIMIT) context.miterLimit = strokeMiterLimit;
  context.stroke();
}

/** Lines in one colour and one font are one call each. */
function renderLetters(this: FabricText, own: Step, context: Context): void {
  const { fill, charSpacing, direction, textAlign, path } = this;
  const isPlainText = !charSpacing && !path && direction === 'ltr' && !textAlign.includes('justify');
  if (typeof fill !== 'string' || !fill || !isPlainText || !this.isEmptyStyles())
    return own.call(this, context);
  context.fillStyle = fill;
  const left = this._getLeftOffset();
  let top = this._getTopOffset();
  this._textLines.forEach((line, index) => {
    const height = this.getHeightOfLine(index);
    const baseline = top + (height / this.lineHeight) * (1 - this._fontSizeFraction);
    context.fillText(line.join(''), left + this._getLineLeftOffset(index), baseline);
    top += height;
  });
}

/** What an object's matrix depends on, with the matrix. */
interface Place extends Pick<
  SceneObject,
  | 'left'
  | 'top'
  | 'width'
  | 'height'
  | 'scaleX'
  | 'scaleY'
  | 'angle'
  | 'strokeWidth'
  | 'skewX'
  | 'skewY'
  | 'flipX'
  | 'flipY'
  | 'originX'
  | 'originY'
> {
  matrix: TMat2D;
}

const isSamePlace = (place: Place, object: SceneObject): boolean =>
  place.left === object.left &&
  place.top === object.top &&
  place.width === object.width &&
  place.height === object.height &&
  place.scaleX === object.scaleX &&
  place.scaleY === object.scaleY &&
  place.angle === object.angle &&
  place.strokeWidth === object.strokeWidth &&
  place.skewX === object.skewX &&
  place.skewY === object.skewY &&
  place.flipX === object.flipX &&
  place.flipY === object.flipY &&
  place.originX === object.originX &&
  place.originY === object.originY;

/** The library's own check writes all of it down each time that it is asked. */
function ownMatrix(this: SceneObject & { __place?: Place }, own: () => TMat2D): TMat2D {
  if (this.__place && isSamePlace(this.__place, this)) return this.__place.matrix;
  const { left, top, width, height, scaleX, scaleY, angle, strokeWidth, skewX, skewY } = this;
  const { flipX, flipY, originX, originY } = this;
  const numbers = { left, top, width, height, scaleX, scaleY, angle, strokeWidth, skewX, skewY };
  this.__place = { ...numbers, flipX, flipY, originX, originY, matrix: own.call(this) };
  return this.__place.matrix;
}
