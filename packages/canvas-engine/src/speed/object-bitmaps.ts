/**
 * Objects that are drawn on a bitmap of their own first. A page looks as if all were, but only those get one for which it
 * makes a difference: a small bitmap for each of a thousand objects takes longer than drawing them.
 */
import { drawBlended } from './blended-groups.ts';
import type { SceneObject } from '../contracts.ts';
import { groupReach } from '../groups/group-reach.ts';
import { letterReach } from '../texts/letter-reach.ts';
import { drawAsOne } from '../looks/one-tone.ts';
import { BaseFabricObject, FabricText, Group, hook, Path, type Point } from '../scene.ts';

/** From here on, drawing a kept bitmap is quicker than drawing the path again. */
const MANY_COMMANDS = 500;

/** What any object costs beside its path, in commands. */
const OBJECT = 10;

/** Pixels by which a bitmap may be off. */
const TOLERANCE = 0.05;

/** Chooses who gets a bitmap, and keeps the bitmaps as sharp as what is drawn directly. */
export function chooseBitmaps(): void {
  hook(BaseFabricObject.prototype, 'shouldCache', shouldCache);
  hook(BaseFabricObject.prototype, '_updateCacheCanvas', alignWithPixels);
  hook(BaseFabricObject.prototype, 'drawCacheOnCanvas', drawOnPixels);
  hook(Group.prototype, 'drawObject', drawAsOneThing);
  hook(Group.prototype, '_getCacheCanvasDimensions', sizeForMembers);
  hook(FabricText.prototype, '_getCacheCanvasDimensions', sizeForLetters);
  hook(FabricText.prototype, 'setSelectionStyles', drawLettersAnew);
}

/** Seen through, blended or with a shadow, an object is one thing: its outline hides the fill, letters don't overlap. */
const isOneThing = (object: SceneObject): boolean =>
  object.opacity < 1 || !!object.shadow || object.globalCompositeOperation !== 'source-over';

/** An outline casts a shadow only from a bitmap. */
const hasOneCoat = (object: SceneObject): boolean =>
  !(object instanceof FabricText) &&
  !object.backgroundColor &&
  !(object.hasStroke() && (object.hasFill() || object.shadow));

const isLong = (object: SceneObject): boolean => object instanceof Path && object.path.length > MANY_COMMANDS;

/** What it takes to draw an object, in commands; members that blend with each other need their group's bitmap. */
function costOf(object: SceneObject): number {
  if (object.globalCompositeOperation !== 'source-over') return Infinity;
  if (object instanceof Path) return OBJECT + object.path.length;
  if (!(object instanceof Group)) return OBJECT;
  let cost = OBJECT;
  for (const member of object.getObjects()) if (cost <= MANY_COMMANDS) cost += costOf(member);
  return cost;
}

const isSmall = (group: Group): boolean => costOf(group) <= MANY_COMMANDS;

/** A turned bitmap would smear the letters of a group. */
const isSmallAndTurned = (object: SceneObject): boolean =>
  object instanceof Group &&
  !!(object.angle || object.skewX || object.skewY || object.group) &&
  !isOneThing(object) &&
  isSmall(object);

/** Whether a group's members blend with the page: only where their group has no bitmap. */
export const blendsThrough = (object: SceneObject): boolean =>
  object instanceof Group && !!object.qtvStyles?.blendsThrough && !isOneThing(object);

function shouldCache(this: SceneObject, own: () => boolean): boolean {
  // In a group's bitmap too, where the library would draw it piece by piece.
  const isWhole = isOneThing(this) && !hasOneCoat(this) && this.objectCaching;
  const isDirect = isSmallAndTurned(this) || blendsThrough(this);
  if (!isWhole && (this instanceof Group || isLong(this)) && !isDirect) return own.call(this);
  this.ownCaching = isWhole || this.needsItsOwnCache();
  return this.ownCaching;
}

type Drawing = (context: CanvasRenderingContext2D, ...given: unknown[]) => void;

/**
 * A group has no bitmap when a member paints beyond the group's edge, with a shadow for one. Seen through, blended or
 * with a shadow of its own, such a group is drawn on a surface as large as the canvas first.
 */
function drawAsOneThing(this: Group, own: Drawing, ...[context, ...given]: Parameters<Drawing>): void {
  if (blendsThrough(this) && !this.ownCaching)
    return drawBlended(this, context, (surface) => own.call(this, surface, ...given));
  if (this.ownCaching || !isOneThing(this)) return own.call(this, context, ...given);
  drawAsOne(context, 1, (surface) => own.call(this, surface, ...given));
}

type Size = ReturnType<Group['_getCacheCanvasDimensions']>;

/** How far the members of groups reached when their bitmaps were drawn last. */
const reaches = new WeakMap<Group, Point>();

/** A group's bitmap has room for all that its members paint: the library takes the group's own size. */
function sizeForMembers(this: Group, own: () => Size): Size {
  const size = own.call(this);
  const reach = (!this.dirty && reaches.get(this)) || groupReach(this);
  reaches.set(this, reach);
  // The library has a pixel or two more than it needs.
  const wider = (pixels: number, needed: number) => Math.max(pixels, Math.ceil(needed) + 2);
  return {
    ...size,
    width: wider(size.width, 2 * reach.x * size.zoomX),
    height: wider(size.height, 2 * reach.y * size.zoomY),
  };
}

/** A text's bitmap has room for all of its letters: the library adds half their size on each side. */
function sizeForLetters(this: FabricText, own: () => Size): Size {
  const size = own.call(this);
  const { across, down } = letterReach(this);
  const more = (reach: number) => Math.max(0, 2 * reach - this.fontSize);
  return {
    ...size,
    width: size.width + Math.ceil(more(across) * size.zoomX),
    height: size.height + Math.ceil(more(down) * size.zoomY),
  };
}

/** Some letters have another look: the library would go on showing them as they are in the text's bitmap. */
function drawLettersAnew(this: FabricText, own: (...given: unknown[]) => void, ...given: unknown[]): void {
  own.call(this, ...given);
  this.dirty = true;
}

/** An object with a bitmap, in the library's own words. */
type Bitmap = SceneObject & {
  _cacheCanvas: HTMLCanvasElement;
  _cacheContext: CanvasRenderingContext2D;
  zoomX: number;
  zoomY: number;
  cacheTranslationX: number;
  cacheTranslationY: number;
};

/** The part of a pixel by which the object's centre stands off the canvas's pixels. */
function offsetInPixel(object: SceneObject): { x: number; y: number } | undefined {
  if (
    !object.canvas ||
    object.group ||
    object.angle ||
    object.skewX ||
    object.skewY ||
    // A large one would take long to draw anew with every pixel that it moves.
    (object instanceof Group && !isSmall(object))
  )
    return undefined;
  const [zoomX, , , zoomY, left, top] = object.canvas.viewportTransform;
  const density = object.getCanvasRetinaScaling();
  const centre = object.getRelativeCenterPoint();
  const x = (centre.x * zoomX + left) * density;
  const y = (centre.y * zoomY + top) * density;
  return { x: x - Math.floor(x), y: y - Math.floor(y) };
}

/**
 * Draws an upright object at the same part of a pixel in its bitmap as on the canvas. Elsewhere the bitmap would be
 * smeared over neighbouring pixels, and a see-through text be less sharp than a solid one.
 */
function alignWithPixels(this: Bitmap, own: () => boolean): boolean {
  const isNew = own.call(this);
  const offset = offsetInPixel(this);
  if (!offset) return isNew;
  const { width, height } = this._cacheCanvas;
  const x = Math.floor(width / 2) + offset.x;
  const y = Math.floor(height / 2) + offset.y;
  const isOff =
    Math.abs(this.cacheTranslationX - x) > TOLERANCE || Math.abs(this.cacheTranslationY - y) > TOLERANCE;
  if (!isNew && !isOff) return false;
  this._cacheContext.setTransform(1, 0, 0, 1, 0, 0);
  this._cacheContext.clearRect(0, 0, width, height);
  this._cacheContext.setTransform(this.zoomX, 0, 0, this.zoomY, x, y);
  Object.assign(this, { cacheTranslationX: x, cacheTranslationY: y });
  return true;
}

/** Copies a bitmap that lies on the canvas's pixels as it is. */
function drawOnPixels(
  this: Bitmap,
  own: (context: CanvasRenderingContext2D) => void,
  context: CanvasRenderingContext2D,
) {
  if (!this._cacheCanvas?.width || !this._cacheCanvas.height) return own.call(this, context);
  const { a, b, c, d, e, f } = context.getTransform();
  const x = e - this.cacheTranslationX;
  const y = f - this.cacheTranslationY;
  const isOff = Math.abs(x - Math.round(x)) > TOLERANCE || Math.abs(y - Math.round(y)) > TOLERANCE;
  const isScaled = Math.abs(a - this.zoomX) > 1e-6 || Math.abs(d - this.zoomY) > 1e-6;
  if (b || c || isOff || isScaled) return own.call(this, context);
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.drawImage(this._cacheCanvas, Math.round(x), Math.round(y));
}
