import type { Size } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import { isTiled } from '../lib/tiled.ts';
import { blendsThrough } from '../speed/object-bitmaps.ts';
import { Group, hook, Point, type TMat2D, type TOriginX, type TOriginY, util } from '../scene.ts';
import { type Pose, REST } from './poses.ts';
import { readChoices } from './reading.ts';
import type { Pivot, Rest } from './records.ts';
import { canDrawItself, strokeLength } from './stroke-length.ts';

const { invertTransform: invert, multiplyTransformMatrices: multiply } = util;

const PIVOTS: Readonly<Record<Pivot, readonly [TOriginX, TOriginY]>> = {
  corner: ['left', 'top'],
  centre: ['center', 'center'],
  foot: ['center', 'bottom'],
};

/** What a play changes of an object. */
const CHANGED = [
  ...['left', 'top', 'scaleX', 'scaleY', 'skewX', 'skewY', 'angle', 'flipX', 'flipY', 'opacity'],
  ...['strokeDashArray', 'strokeDashOffset', 'objectCaching'],
] as const;

/** A canvas draws what has more or less opacity than there is at full strength. */
const asOpacity = (opacity: number): number => Math.min(1, Math.max(0, opacity));

const keep = (object: SceneObject): object =>
  Object.fromEntries(CHANGED.map((key) => [key, object[key as keyof SceneObject]]));

/** Something that goes wherever an object goes: a photo in its frame, and the cut-out around it. */
class Passenger {
  readonly #object: SceneObject;
  readonly #kept: object;
  readonly #matrix: TMat2D;
  readonly #opacity: number;

  constructor(object: SceneObject) {
    this.#object = object;
    this.#kept = keep(object);
    this.#matrix = object.calcOwnMatrix();
    this.#opacity = object.opacity;
  }

  follow(way: TMat2D, opacity: number): void {
    util.applyTransformToObject(this.#object, multiply(way, this.#matrix));
    this.#object.opacity = this.#opacity * opacity;
  }

  rest(): void {
    this.#object.set(this.#kept);
  }
}

/** Cut-outs that are placed on the page have to be moved themselves, also those of a group's members. */
const cutOutsOf = (object: SceneObject): SceneObject[] => [
  ...(object.clipPath?.absolutePositioned ? [object.clipPath as SceneObject] : []),
  ...(object instanceof Group ? object.getObjects().flatMap(cutOutsOf) : []),
];

/** Fades a group whose members blend with the page: seen through, it would be one thing, and blend with nothing until it is there. */
function fadeOnPage(group: SceneObject, opacity: number): void {
  hook(group, 'render', (own, context: CanvasRenderingContext2D) => {
    const { canvas } = context;
    const before = new OffscreenCanvas(canvas.width, canvas.height);
    before.getContext('2d')!.drawImage(canvas, 0, 0);
    own.call(group, context);
    context.save();
    context.resetTransform();
    context.globalAlpha = opacity;
    context.globalCompositeOperation = 'destination-in';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.globalAlpha = 1 - opacity;
    context.globalCompositeOperation = 'lighter';
    context.drawImage(before, 0, 0);
    context.restore();
  });
}

/** Moves an object of a canvas away from where it rests, with the photos that it frames, and back. */
export class Actor {
  readonly object: SceneObject;
  readonly rest: Rest;
  readonly #kept: object;
  readonly #matrix: TMat2D;
  readonly #photos: readonly Passenger[];
  readonly #cutOuts: readonly Passenger[];
  #pose = REST;

  constructor(object: SceneObject, page: Size, photos: readonly SceneObject[] = []) {
    this.object = object;
    this.#kept = keep(object);
    this.#matrix = object.calcOwnMatrix();
    this.#photos = photos.map((photo) => new Passenger(photo));
    this.#cutOuts = [object, ...photos].flatMap(cutOutsOf).map((cutOut) => new Passenger(cutOut));
    const { width, height, scaleX, scaleY, opacity } = object;
    this.rest = {
      ...readChoices(object),
      box: object.getBoundingRect(),
      width: width * scaleX,
      height: height * scaleY,
      scaleX,
      scaleY,
      opacity,
      page,
      canDraw: canDrawItself(object),
    };
  }

  pose(pose: Pose, pivot: Pivot = 'corner'): void {
    if (pose === this.#pose) return;
    this.back();
    if (pose === REST) return;
    this.#pose = pose;
    const { object } = this;
    if (isTiled(object)) return this.#poseTiles(pose, pivot);
    const point = object.getPositionByOrigin(...PIVOTS[pivot]);
    if (pose.opacity < 1 && blendsThrough(object)) fadeOnPage(object, asOpacity(pose.opacity));
    else object.set({ opacity: asOpacity(object.opacity * pose.opacity) });
    object.set({
      scaleX: object.scaleX * pose.scaleX,
      scaleY: object.scaleY * pose.scaleY,
      angle: object.angle + pose.angle,
    });
    object.setPositionByOrigin(point.add(new Point(pose.x, pose.y)), ...PIVOTS[pivot]);
    if (pose.drawn < 1) this.#drawPart(pose.drawn);
    const way = multiply(object.calcOwnMatrix(), invert(this.#matrix));
    // A mask may be hidden by its opacity while its photo shows.
    const share = this.rest.opacity ? object.opacity / this.rest.opacity : asOpacity(pose.opacity);
    for (const photo of this.#photos) photo.follow(way, share);
    // What it cuts out has faded already.
    for (const cutOut of this.#cutOuts) cutOut.follow(way, 1);
  }

  /** A pattern over the whole page is drawn elsewhere as it is: moved, its tiles would have to be laid out anew. */
  #poseTiles({ x, y, angle, scaleX, scaleY, opacity }: Pose, pivot: Pivot): void {
    const { object } = this;
    const point = object.getPositionByOrigin(...PIVOTS[pivot]);
    object.set({ opacity: asOpacity(object.opacity * opacity) });
    hook(object, 'render', (own, context: CanvasRenderingContext2D) => {
      context.save();
      context.translate(point.x + x, point.y + y);
      context.rotate((angle * Math.PI) / 180);
      context.scale(scaleX, scaleY);
      context.translate(-point.x, -point.y);
      own.call(object, context);
      context.restore();
    });
  }

  /** One dash as long as the outline, pushed out of it as far as it isn't drawn yet. */
  #drawPart(drawn: number): void {
    const { object } = this;
    // An outline that keeps its width is measured on the page, and others in the object's own units.
    const scale = object.strokeUniform ? Math.max(Math.abs(object.scaleX), Math.abs(object.scaleY)) : 1;
    const dash = strokeLength(object) * scale;
    const strokeDashOffset = dash * (1 - Math.max(0, drawn));
    object.set({ strokeDashArray: [dash, dash], strokeDashOffset, objectCaching: false });
  }

  show(isShown: boolean): void {
    this.object.visible = isShown;
  }

  /** Puts the object and what lies on it back to where they rest. */
  back(): void {
    if (this.#pose === REST) return;
    this.#pose = REST;
    delete (this.object as Partial<SceneObject>).render;
    this.object.set(isTiled(this.object) ? { opacity: this.rest.opacity } : this.#kept);
    for (const passenger of [...this.#photos, ...this.#cutOuts]) passenger.rest();
  }
}
