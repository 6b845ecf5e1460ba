/**
 * Draws plain shapes and texts with the browser's own calls. The library's way to them allows for everything that an
 * object can have, and takes several times as long on a crowded page.
 */
import type { SceneObject } from '../contracts.ts';
import { BaseFabricObject, FabricText, hook, StaticCanvas } from '../scene.ts';
import { directionOf, isOrderedAlone } from '../text-order/line-order.ts';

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
  hook(BaseFabricObject.prototype, '_renderFill', renderFill);
  hook(BaseFabricObject.prototype, '_renderStroke', renderStroke);
  hook(FabricText.prototype, '_renderTextFill', renderLetters);
  hook(StaticCanvas.prototype, '_renderObjects', function (own, context: Context, objects) {
    // Each text would else set the direction anew, and with it the style of the whole canvas element.
    context.direction = 'ltr';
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

/** Most objects have a corner in view; the library's own check allows for all others. */
function isOnScreen(object: SceneObject): boolean {
  const { tl, br } = object.canvas!.vptCoords;
  const corner = object.aCoords?.tl;
  const isInView = corner && corner.x >= tl.x && corner.x <= br.x && corner.y >= tl.y && corner.y <= br.y;
  return isInView || object.isOnScreen();
}

function render(object: SceneObject, context: Context): void {
  if (object.isNotVisible() || (object.canvas?.skipOffscreen && !isOnScreen(object))) return;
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
  const { stroke, strokeWidth, strokeDashArray, scaleX, scaleY, group, shadow } = this;
  const isScaled = this.strokeUniform && (scaleX !== 1 || scaleY !== 1 || !!group);
  if (typeof stroke !== 'string' || !stroke || !strokeWidth || isScaled || shadow || strokeDashArray)
    return own.call(this, context);
  this._setStrokeStyles(context, this);
  context.stroke();
}

/** Lines in one colour and one font are one call each. */
function renderLetters(this: FabricText, own: Step, context: Context): void {
  const { fill, charSpacing, direction, textAlign, path } = this;
  const isPlainText = !charSpacing && !path && direction === 'ltr' && !textAlign.includes('justify');
  const isTurned =
    isPlainText &&
    this._textLines.some((_, line) => directionOf(this, line) === 'rtl' || !isOrderedAlone(this, line));
  if (typeof fill !== 'string' || !fill || !isPlainText || isTurned || !this.isEmptyStyles())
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
