import { pageSize, paintOverPage, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { emptyFrames } from '@vantelle/design-format/collage/photo-frames';
import type { OpenPage } from '../open-page.ts';
import { canBeMasked, Masks } from '../groups/masks.ts';

import { outlineOf } from '../elements/element-outline.ts';
import { withTiles } from '../elements/with-tiles.ts';
import { type Point } from '@vantelle/canvas-engine/scene';

/** What a picture that is dropped lands in: an empty frame, or a picture whose place it takes; a mockup prints it. */
export interface DropTarget {
  kind: 'frame' | 'replace';
  id: string;
}

const TINT = 0.25;
/** In pixels of the screen. */
const LINE = 3;

/** Shows what takes what is dragged. */
function paintTarget(
  context: CanvasRenderingContext2D,
  canvas: SceneCanvas,
  frame: SceneObject,
  shape: Path2D,
): void {
  const density = canvas.getRetinaScaling();
  const place = new DOMMatrix([density, 0, 0, density, 0, 0])
    .multiply(new DOMMatrix(canvas.viewportTransform))
    .multiply(new DOMMatrix(frame.calcTransformMatrix()));
  const outline = new Path2D();
  outline.addPath(shape, place);
  const colour = canvas.selectionBorderColor;
  Object.assign(context, { strokeStyle: colour, fillStyle: colour });
  context.lineWidth = LINE * density;
  context.stroke(outline);
  context.globalAlpha = TINT;
  context.fill(outline);
}

/** What is about as large as the page lies behind its frames, and is moved there. */
function isBackground(page: OpenPage, photo: SceneObject): boolean {
  const size = pageSize(page.canvas!);
  const { width, height } = photo.getBoundingRect();
  return width > 0.95 * size.width && height > 0.95 * size.height;
}

/** What a photo can fall on. */
function takersOf(page: OpenPage, photo: SceneObject): SceneObject[] {
  const elements = page.pageElements();
  const prints = page.mockupPrints && !photo.qtvMockup;
  return [
    ...emptyFrames(elements),
    ...elements.filter(({ qtvMockup, visible }) => prints && qtvMockup && visible),
  ];
}

/**
 * A photo that is dragged over an empty frame falls into it when it is let go: with the drag, that is one step. A mockup
 * prints a copy of it, and the photo goes back. Answers what shows an element as the one that takes what is dragged.
 */
export function dropDraggedPhotos(
  page: OpenPage,
  canvas: SceneCanvas,
  dropTarget: (point: Point, photo: SceneObject) => DropTarget | null,
): (target: SceneObject | null) => void {
  let shown: SceneObject | null = null;
  const show = (target: SceneObject | null): void => {
    if (target === shown) return;
    shown = target;
    page.canvas?.requestRenderAll();
  };
  const canDrop = (photo: SceneObject): boolean =>
    canBeMasked(photo) && !photo.clipPath && !isBackground(page, photo) && !page.isolation();
  let drag: { by: unknown; takers: SceneObject[] } | undefined;
  canvas.on('object:moving', ({ e, target: photo }) => {
    const by = canvas._currentTransform;
    if (drag?.by !== by) drag = { by, takers: canDrop(photo) ? takersOf(page, photo) : [] };
    const point = canvas.getScenePoint(e);
    // Looking through all that lies under the pointer takes long on a full page.
    const isOver = !e.altKey && drag.takers.some((taker) => taker.containsPoint(point));
    const target = isOver ? dropTarget(point, photo) : null;
    const taker = target && page.find(target.id);
    show(target?.kind === 'frame' || taker?.qtvMockup ? taker : null);
  });
  canvas.on('object:modified', ({ e, target: photo, transform }) => {
    const frame = shown;
    show(null);
    drag = undefined;
    // A drag that is ended by code may be one that is taken back.
    if (!e || !frame?.id || !photo?.id) return;
    if (!frame.qtvMockup) return void page.asOneStep(() => page.use(Masks).maskImage(frame.id!, photo.id!));
    const { left, top } = transform!.original;
    withTiles(photo, () => photo.set({ left, top }));
    void page.mockupPrints?.useElement(frame, photo);
  });
  paintOverPage(canvas, (context) => {
    if (!shown) return;
    const print = shown.qtvMockup && page.mockupPrints?.outline(shown);
    paintTarget(context, canvas, shown, print ?? outlineOf(shown));
  });
  return show;
}
