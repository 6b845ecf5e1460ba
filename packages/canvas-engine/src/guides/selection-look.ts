import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { fade } from '../maths.ts';
import type { Point } from '../scene.ts';
import { drawRotationIcon } from './control-icons.ts';

/** The colour of the selection's frame where the window has no accent colour of its own. */
export const SELECTION_BORDER = '#2f6fed';

/** Sizes in screen pixels, whatever the zoom. */
const FRAME = 1.25;
const HANDLE = 10;
const LEAST_HANDLE = 6;
export const ROTATION_HANDLE = 22;
/** From the object's edge to the middle of its rotation handle. */
export const ROTATION_DISTANCE = 20;

/** A light edge beside the frame, which keeps it apart from pages of its own colour. */
const EDGE = 'rgba(255, 255, 255, 0.5)';
const ICON_COLOUR = '#3d3d3d';

/** Lets selections take the window's accent colour: a style finds it out in whatever theme holds. */
export function takeAccentColour(canvas: SceneCanvas): void {
  canvas.upperCanvasEl.style.accentColor = `var(--accent, ${SELECTION_BORDER})`;
  Object.defineProperties(canvas, {
    selectionBorderColor: { get: () => accentOf(canvas) },
    selectionColor: { get: () => fade(accentOf(canvas), 0.1) },
  });
}

export const accentOf = (canvas?: SceneCanvas): string =>
  (canvas?.upperCanvasEl && getComputedStyle(canvas.upperCanvasEl).accentColor) || SELECTION_BORDER;

/** Strokes the frame of a selected object, whose middle is the context's origin, in the context's colour. */
export function strokeFrame(object: SceneObject, ctx: CanvasRenderingContext2D, size: Point): void {
  const density = object.getCanvasRetinaScaling();
  const pixels = Math.max(1, Math.round(FRAME * density));
  const colour = ctx.strokeStyle;
  if (object.group?.type !== 'activeSelection')
    strokeSharply(ctx, size, EDGE, pixels + 2 * Math.round(density));
  strokeSharply(ctx, size, colour, pixels);
}

/** Strokes a box that many device pixels wide. Upright lines lie on whole pixels: between two they would be pale and wide. */
function strokeSharply(
  ctx: CanvasRenderingContext2D,
  size: Point,
  colour: CanvasRenderingContext2D['strokeStyle'],
  pixels: number,
): void {
  const { a, b, c, d, e, f } = ctx.getTransform();
  const density = Math.hypot(a, b);
  ctx.save();
  Object.assign(ctx, { strokeStyle: colour, lineWidth: pixels / density });
  if (Math.min(Math.abs(a), Math.abs(b)) < density * 1e-4) {
    const middle = (pixels % 2) / 2;
    const snap = (value: number) => Math.round(value - middle) + middle;
    const across = (Math.abs(a) * size.x + Math.abs(c) * size.y) / 2;
    const down = (Math.abs(b) * size.x + Math.abs(d) * size.y) / 2;
    const left = snap(e - across);
    const top = snap(f - down);
    ctx.setTransform(1, 0, 0, 1, 0, 0);
    ctx.lineWidth = pixels;
    ctx.strokeRect(left, top, snap(e + across) - left, snap(f + down) - top);
  } else ctx.strokeRect(-size.x / 2, -size.y / 2, size.x, size.y);
  ctx.restore();
}

/** Handles shrink on small objects, so that they do not run into each other. */
function handleSize(object: SceneObject): number {
  if (!object.isControlVisible('tl')) return HANDLE;
  const { x, y } = object._calculateCurrentDimensions();
  return Math.min(HANDLE, Math.max(LEAST_HANDLE, Math.min(x, y) / 3));
}

/** Draws a white disc at a place of the screen; its soft shadow lets it show on white pages too. */
function drawDisc(
  ctx: CanvasRenderingContext2D,
  [x, y]: [number, number],
  size: number,
  density: number,
): void {
  ctx.beginPath();
  ctx.arc(x, y, size / 2, 0, 2 * Math.PI);
  ctx.save();
  Object.assign(ctx, { shadowColor: 'rgba(0, 0, 0, 0.4)', shadowBlur: 3 * density });
  Object.assign(ctx, { shadowOffsetY: 0.5 * density, fillStyle: '#fff' });
  ctx.fill();
  ctx.restore();
}

/** Draws a corner's or a side's handle. */
export function drawHandle(
  ctx: CanvasRenderingContext2D,
  place: [number, number],
  object: SceneObject,
): void {
  drawDisc(ctx, place, handleSize(object), object.getCanvasRetinaScaling());
  Object.assign(ctx, { strokeStyle: object.cornerStrokeColor, lineWidth: 1 });
  ctx.stroke();
}

/** Draws the rotation handle. Its sign stays upright. */
export function drawRotationHandle(
  ctx: CanvasRenderingContext2D,
  place: [number, number],
  object: SceneObject,
): void {
  drawDisc(ctx, place, ROTATION_HANDLE, object.getCanvasRetinaScaling());
  ctx.save();
  ctx.translate(...place);
  Object.assign(ctx, { strokeStyle: ICON_COLOUR, fillStyle: ICON_COLOUR, lineWidth: 1.5, lineCap: 'round' });
  drawRotationIcon(ctx);
  ctx.restore();
}
