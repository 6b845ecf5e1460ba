import { pageSize, paintOverPage, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { emptyFrames } from '@vantelle/design-format/collage/photo-frames';
import type { CanvasBridge } from './canvas-bridge.ts';
import { outlineOf } from './element-outline.ts';

const TINT = 0.25;
/** In pixels of the screen. */
const LINE = 3;

/** Shows which frame takes what is dragged. */
function paintTarget(context: CanvasRenderingContext2D, canvas: SceneCanvas, frame: SceneObject): void {
  const density = canvas.getRetinaScaling();
  const place = new DOMMatrix([density, 0, 0, density, 0, 0])
    .multiply(new DOMMatrix(canvas.viewportTransform))
    .multiply(new DOMMatrix(frame.calcTransformMatrix()));
  const outline = new Path2D();
  outline.addPath(outlineOf(frame), place);
  const colour = canvas.selectionBorderColor;
  Object.assign(context, { strokeStyle: colour, fillStyle: colour });
  context.lineWidth = LINE * density;
  context.stroke(outline);
  context.globalAlpha = TINT;
  context.fill(outline);
}

/** What is about as large as the page lies behind its frames, and is moved there. */
function isBackground(bridge: CanvasBridge, photo: SceneObject): boolean {
  const page = pageSize(bridge.canvas!);
  const { width, height } = photo.getBoundingRect();
  return width > 0.95 * page.width && height > 0.95 * page.height;
}

/**
 * A photo that is dragged over an empty frame falls into it when it is let go: with the drag, that is one step. Answers
 * what shows an element as the one that takes what is dragged.
 */
export function dropDraggedPhotos(bridge: CanvasBridge): (target: SceneObject | null) => void {
  let shown: SceneObject | null = null;
  const show = (target: SceneObject | null): void => {
    if (target === shown) return;
    shown = target;
    bridge.canvas?.requestRenderAll();
  };
  const canDrop = (photo: SceneObject): boolean =>
    bridge.canBeMasked(photo) && !photo.clipPath && !isBackground(bridge, photo) && !bridge.isolation();
  bridge.onAttach((canvas) => {
    let drag: { by: unknown; frames: SceneObject[] } | undefined;
    canvas.on('object:moving', ({ e, target: photo }) => {
      const by = canvas._currentTransform;
      if (drag?.by !== by) drag = { by, frames: canDrop(photo) ? emptyFrames(bridge.pageElements()) : [] };
      const point = canvas.getScenePoint(e);
      // Looking through all that lies under the pointer takes long on a full page.
      const isOver = drag.frames.some((frame) => frame.containsPoint(point));
      const target = isOver ? bridge.dropTarget(point, photo) : null;
      show(target?.kind === 'frame' ? bridge.find(target.id) : null);
    });
    canvas.on('object:modified', ({ e, target: photo }) => {
      const frame = shown;
      show(null);
      drag = undefined;
      // A drag that is ended by code may be one that is taken back.
      if (e && frame?.id && photo?.id) void bridge.asOneStep(() => bridge.maskImage(frame.id!, photo.id!));
    });
    paintOverPage(canvas, (context) => shown && paintTarget(context, canvas, shown));
  });
  return show;
}
