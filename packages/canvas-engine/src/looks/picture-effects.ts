import { numeric, text } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import { listedStops } from './fill-gradient.ts';
import type { QtvStyles } from '../looks-record.ts';
import { fade, num } from '../maths.ts';
import { FabricImage, type Group } from '../scene.ts';
import { askedAddress } from '../svg/sized-picture.ts';
import {
  canvasOf,
  type Draw,
  drawBase,
  type EffectsFrame,
  gradientFor,
  layGradient,
  type Outline,
  type PictureLook,
  renderEffects,
  renderOutlines,
  strokeOutward,
} from './effects-bitmap.ts';
import { type Stroke, strokesOf } from './style-layers.ts';

/**
 * Whether an object takes its gradient and outline from the engine: pictures, and shapes that are made of several
 * parts. A sprite does, as it did while it lay on its page as a still picture; videos do not.
 */
export function isPicture(object?: SceneObject | null): boolean {
  if (object?.type === 'group') return object.qtvElementType === 'shape';
  const isStill = !object?.videoSrc && !object?.qtvMineType?.includes('video');
  return isStill && ['image', 'imagePattern', 'sprite'].includes(object?.type ?? '');
}

function gradientOf(styles: QtvStyles): PictureLook['gradient'] {
  if (!styles.gradientChecked) return undefined;
  const strength = styles.gradientOpacity === undefined ? 1 : Number(styles.gradientOpacity);
  const stops = listedStops(styles);
  return {
    style: text(styles.gradientStyle) || 'linear',
    start: text(styles.gradientStartColor) || '#000000',
    middle: text(styles.gradientMiddleColor) || '#ff0000',
    end: text(styles.gradientEndColor) || '#ffffff',
    angle: numeric(styles.gradientAngle) ?? 0,
    opacity: Math.min(1, Math.max(0, strength)),
    ...(stops && { stops }),
  };
}

const outlineOf = ({ enabled, width, color, opacity }: Stroke): Outline[] =>
  enabled && width ? [{ width, color: fade(color, opacity) }] : [];

/** The gradient over a picture and the outlines around it; nothing when it has neither. */
export function pictureEffects(object?: SceneObject | null): PictureLook | undefined {
  const styles = object?.qtvStyles;
  if (!styles || Array.isArray(styles) || !isPicture(object)) return undefined;
  const gradient = gradientOf(styles);
  const [own, ...below] = strokesOf(styles);
  const [stroke] = outlineOf(own);
  const layers = below.flatMap(outlineOf);
  if (!gradient && !stroke && layers.length === 0) return undefined;
  return { gradient, stroke, ...(layers.length > 0 && { layers }) };
}

const paintKey = (paint: unknown): unknown =>
  typeof paint === 'object' && paint ? `g${(paint as { id?: unknown }).id}` : paint;

/** A text that changes when what the object shows changes. */
export function contentKey(object: SceneObject): string {
  if (object.type === 'group')
    return (object as Group)
      .getObjects()
      .map((member) => {
        const own = [paintKey(member.fill), paintKey(member.stroke), member.opacity].join('/');
        return member.type === 'group' ? `${own}(${contentKey(member)})` : own;
      })
      .join(',');
  const picture = object as FabricImage & { _filterScalingX: number; spriteIndex?: number };
  const element = picture.getElement() as HTMLImageElement | undefined;
  return [
    askedAddress(element) ?? (element?.src || element?.width),
    element?.width,
    element?.height,
    picture.cropX,
    picture.cropY,
    picture.width,
    picture.height,
    picture.filters?.length,
    picture._filterScalingX,
    picture.spriteIndex,
  ].join('|');
}

/** The longest side of a bitmap that an object is drawn into with its effects. */
const MAX_SIDE = 4096;

/** Pixels that an outline's smooth edge takes beyond its reach: without them a round one would be flat at the sides. */
const SOFT_EDGE = 2;

/** A picture's outlines in the order in which they are painted: the extra ones from the widest on, then its own. */
const outlinesOf = ({ stroke, layers = [] }: PictureLook): Outline[] => [
  ...layers.toSorted((one, other) => other.width - one.width),
  ...(stroke ? [stroke] : []),
];

const reachOf = (effects: PictureLook): number =>
  Math.max(0, ...outlinesOf(effects).map(({ width }) => strokeOutward(width)));

/** How far a picture's outlines reach beyond it, in object units. */
export function outlineReach(object: SceneObject): number {
  const effects = pictureEffects(object);
  return effects ? reachOf(effects) : 0;
}

/** The room that an object takes with its outline, and the bitmap for it at a resolution in pixels for each object unit. */
function frameOf(object: SceneObject, effects: PictureLook, wanted: number): EffectsFrame {
  const outline = reachOf(effects);
  const edge = outline ? SOFT_EDGE : 0;
  const longest = Math.max(object.width, object.height) + 2 * outline;
  const resolution = Math.min(wanted, (MAX_SIDE - 2 * edge) / longest);
  const reach = outline + edge / resolution;
  const width = object.width + 2 * reach;
  const height = object.height + 2 * reach;
  // A turned object's resolution has rounding errors: they must not make its bitmap a pixel larger.
  const pixels = (side: number) => Math.max(1, Math.ceil(side * resolution - 0.01));
  return { width, height, reach, resolution, across: pixels(width), down: pixels(height) };
}

/** The bitmap that shows an object with its effects, by its looks record. The tiles of one object share theirs, and so the bitmap. */
const bitmaps = new WeakMap<QtvStyles, { content: string; canvas: HTMLCanvasElement }>();

/** The looks records that copies were made of. */
const originals = new WeakMap<QtvStyles, QtvStyles>();

/** A copy of a looks record with changes that leave its gradient and outlines alone: it shares the record's bitmap. */
export function withSameEffects(styles: QtvStyles = {}, changes: QtvStyles): QtvStyles {
  const copy = { ...styles, ...changes };
  originals.set(copy, styles);
  return copy;
}

/** Lets an object's bitmap be made anew at its next drawing. */
export const forgetEffects = ({ qtvStyles }: SceneObject): void => {
  if (qtvStyles) bitmaps.delete(qtvStyles);
};

/** Draws an object's content with its effects, from the bitmap that it keeps as long as that fits. */
export function drawWithEffects(
  object: SceneObject,
  context: CanvasRenderingContext2D,
  effects: PictureLook,
  draw: Draw,
  key: string,
): void {
  const { a, b, c, d } = context.getTransform();
  const frame = frameOf(object, effects, Math.max(0.01, Math.hypot(a, b), Math.hypot(c, d)));
  const { width, height, across, down } = frame;
  const content = `${key}#${JSON.stringify(effects)}`;
  // While it is being scaled it is stretched: making it anew for each frame would hold the hand up.
  const fits = ({ canvas }: { canvas: HTMLCanvasElement }) =>
    (canvas.width === across && canvas.height === down) || object.canvas?._currentTransform?.actionPerformed;
  const styles = originals.get(object.qtvStyles!) ?? object.qtvStyles!;
  let bitmap = bitmaps.get(styles);
  if (bitmap?.content !== content || !fits(bitmap)) {
    bitmap = { content, canvas: renderEffects(frame, effects.gradient, outlinesOf(effects), draw) };
    bitmaps.set(styles, bitmap);
  }
  context.drawImage(bitmap.canvas, -width / 2, -height / 2, width, height);
}

/** Pixels for each page unit of what is placed in an SVG as a picture. */
const SVG_RESOLUTION = 4;

/** Whether a good part of what a bitmap shows is see-through; at the edges of shapes, a few pixels always are. */
function isSeeThrough({ canvas, context }: ReturnType<typeof drawBase>): boolean {
  const { data } = context.getImageData(0, 0, canvas.width, canvas.height);
  let [shown, faint] = [0, 0];
  for (let at = 3; at < data.length; at += 4) {
    if (data[at]! > 12) shown++;
    if (data[at]! > 12 && data[at]! < 243) faint++;
  }
  return faint > 0.2 * shown;
}

/** Whether all of an object's box is filled, as photos fill theirs; its edges may end within a pixel. */
function fillsBox({ context }: ReturnType<typeof drawBase>, frame: EffectsFrame): boolean {
  const { reach, resolution } = frame;
  const start = Math.ceil(reach * resolution) + 1;
  const [width, height] = [frame.width, frame.height].map(
    (side) => Math.floor((side - reach) * resolution) - 1 - start,
  );
  if (width! < 1 || height! < 1) return false;
  const { data } = context.getImageData(start, start, width!, height!);
  for (let at = 3; at < data.length; at += 4) if (data[at]! < 255) return false;
  return true;
}

/** The longer side of a gradient that has no outline to follow, in pixels: it looks the same when it is stretched. */
const SMOOTH_SIDE = 1000;

function plainGradient(
  { width, height }: SceneObject,
  gradient: NonNullable<PictureLook['gradient']>,
): HTMLCanvasElement {
  const resolution = SMOOTH_SIDE / Math.max(width, height);
  const [across, down] = [width, height].map((side) => Math.max(1, Math.round(side * resolution)));
  const { canvas, context } = canvasOf(across!, down!);
  context.setTransform(across! / width, 0, 0, down! / height, across! / 2, down! / 2);
  context.globalAlpha = gradient.opacity;
  context.fillStyle = gradientFor(context, gradient, width, height);
  context.fillRect(-width / 2, -height / 2, width, height);
  return canvas;
}

interface EffectsMarkup {
  below: string;
  above: string;
  isWhole?: boolean;
}

/** The effects that were written for a row of equal objects so far, by what they show. */
let written: Map<string, EffectsMarkup> | undefined;

/** Runs a step that writes equal objects, such as tiles. Their effects are drawn once: a large outline takes seconds. */
export function sharingEffects(write: () => string): string {
  const before = written;
  written = new Map();
  try {
    return write();
  } finally {
    written = before;
  }
}

/**
 * The effects of an object as pictures for an SVG: its outline, to lie below the object's own markup, and its gradient,
 * to lie above. So a shape stays one that can be cut and scaled, and a photo keeps its file. Over a see-through object a
 * gradient would add to what shows: then one picture stands for the whole.
 */
export function effectsSvg(object: SceneObject, effects: PictureLook, draw: Draw): EffectsMarkup {
  const scaling = object.getTotalObjectScaling();
  const frame = frameOf(object, effects, SVG_RESOLUTION * Math.max(Math.abs(scaling.x), Math.abs(scaling.y)));
  const key = `${contentKey(object)}#${JSON.stringify(effects)}#${frame.across}x${frame.down}`;
  const markup = written?.get(key) ?? writeEffects(object, effects, frame, draw);
  written?.set(key, markup);
  return markup;
}

function writeEffects(
  object: SceneObject,
  effects: PictureLook,
  frame: EffectsFrame,
  draw: Draw,
): EffectsMarkup {
  const picture = (
    canvas: HTMLCanvasElement,
    { width, height }: { width: number; height: number } = frame,
  ) => {
    const place = `x="${num(-width / 2)}" y="${num(-height / 2)}" width="${num(width)}" height="${num(height)}"`;
    return `<image ${place} preserveAspectRatio="none" xlink:href="${canvas.toDataURL()}"></image>\n`;
  };
  const base = drawBase(frame, draw);
  const outlines = outlinesOf(effects);
  if (effects.gradient && isSeeThrough(base))
    return {
      below: picture(renderEffects(frame, effects.gradient, outlines, draw)),
      above: '',
      isWhole: true,
    };
  const below = outlines.length > 0 ? picture(renderOutlines(base.canvas, frame, outlines).canvas) : '';
  if (!effects.gradient) return { below, above: '' };
  if (fillsBox(base, frame))
    return { below, above: picture(plainGradient(object, effects.gradient), object) };
  layGradient(base.context, frame, effects.gradient, 'source-in');
  return { below, above: picture(base.canvas) };
}
