import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { boxOf } from '../lib/boxes.ts';
import { pageSize } from '../maths.ts';
import { holding, hook, type StaticCanvas, type TPointerEvent } from '../scene.ts';

/** How strongly the parts of a selected object show that stick out of the page. */
export const GHOST_ALPHA = 0.3;

/** A box in pixels of the screen or of the canvas element, or in page units. */
export interface PageBox {
  left: number;
  top: number;
  width: number;
  height: number;
}

/**
 * Sizes the canvas element for a page with a margin around it, in screen pixels, or for `part` of them, measured from the
 * page's corner. The wrapper's own margins let it take the place that the page would take without all that.
 */
export function sizeWithMargin(
  canvas: SceneCanvas,
  width: number,
  height: number,
  zoom: number,
  margin = 0,
  part?: PageBox,
): void {
  const space = Math.max(0, Math.round(margin) || 0);
  const page = { width: width * zoom, height: height * zoom };
  const whole = { left: -space, top: -space, width: page.width + 2 * space, height: page.height + 2 * space };
  const shown = part ?? whole;
  canvas.setDimensions({ width: shown.width, height: shown.height });
  canvas.setViewportTransform([zoom, 0, 0, zoom, -shown.left, -shown.top]);
  const right = page.width - shown.left - shown.width;
  const bottom = page.height - shown.top - shown.height;
  canvas.wrapperEl.style.margin = space ? `${shown.top}px ${right}px ${bottom}px ${shown.left}px` : '';
  const { style } = canvas.lowerCanvasEl;
  style.background = space ? 'transparent' : '';
  style.boxShadow = space ? 'none' : '';
}

/** The page's box in pixels while its corner isn't the canvas element's. */
function pageBox(canvas: StaticCanvas): PageBox | undefined {
  const [zoomX, , , zoomY, left, top] = canvas.viewportTransform;
  const { qtv_canvas_width: width, qtv_canvas_height: height } = canvas;
  if (!width || !height || (Math.abs(left) <= 0.5 && Math.abs(top) <= 0.5)) return undefined;
  return { left, top, width: width * zoomX, height: height * zoomY };
}

/**
 * The page's box as the screen shows it, up to its last whole pixel: in one that it shares with the desk, the white
 * sheet would shine through whatever lies on it.
 */
function sheetBox(canvas: SceneCanvas): PageBox | undefined {
  const box = pageBox(canvas);
  if (!box) return undefined;
  const scale = canvas.getRetinaScaling();
  const upTo = (start: number, length: number): number =>
    Math.floor((start + length) * scale + 0.01) / scale - start;
  return { ...box, width: upTo(box.left, box.width), height: upTo(box.top, box.height) };
}

/** Cuts a drawing off at the edges of a box, if there is one. */
function within(box: PageBox | undefined, ctx: CanvasRenderingContext2D, draw: () => void): void {
  if (!box) {
    draw();
    return;
  }
  const { left, top, width, height } = box;
  ctx.save();
  ctx.beginPath();
  ctx.rect(left, top, width, height);
  ctx.clip();
  draw();
  ctx.restore();
}

/** The page as a white sheet on the desk. */
function drawSheet(ctx: CanvasRenderingContext2D, { left, top, width, height }: PageBox): void {
  ctx.save();
  Object.assign(ctx, {
    fillStyle: '#fff',
    shadowColor: 'rgba(0, 0, 0, 0.24)',
    shadowBlur: 6,
    shadowOffsetY: 1,
  });
  ctx.fillRect(left, top, width, height);
  ctx.restore();
}

/** The selected objects, while their selection sticks out of a page with a margin. */
export function stickingOut(canvas: SceneCanvas): readonly SceneObject[] {
  const active = canvas.getActiveObject();
  const { width, height } = pageSize(canvas);
  return !active || !pageBox(canvas) || isWithin(active, width, height) ? [] : canvas.getActiveObjects();
}

/** What is selected shows faintly where it sticks out of the page. */
function drawGhosts(ctx: CanvasRenderingContext2D, canvas: SceneCanvas, drawn: readonly SceneObject[]): void {
  const active = canvas.getActiveObject()!;
  const { width, height } = pageSize(canvas);
  const selected = stickingOut(canvas).filter((object) => drawn.includes(object));
  if (selected.length === 0) return;
  const { tl, br } = canvas.vptCoords;
  ctx.save();
  ctx.beginPath();
  ctx.rect(tl.x, tl.y, br.x - tl.x, br.y - tl.y);
  ctx.rect(0, 0, width, height);
  ctx.clip('evenodd');
  ctx.globalAlpha = GHOST_ALPHA;
  if (active === selected[0]) active.render(ctx);
  else drawMembers(ctx, active, selected);
  ctx.restore();
}

function isWithin(object: SceneObject, width: number, height: number): boolean {
  const box = boxOf(object);
  return box.left >= 0 && box.top >= 0 && box.left + box.width <= width && box.top + box.height <= height;
}

/** Members of a selection set the drawing's opacity anew, unless the selection has prepared it like a group. */
function drawMembers(ctx: CanvasRenderingContext2D, selection: SceneObject, members: readonly SceneObject[]) {
  selection.transform(ctx);
  holding(selection, { _transformDone: true }, () => {
    for (const member of members) member.render(ctx);
  });
}

/**
 * Lets a canvas show its page as a sheet with a margin around it: everything is cut off at the page's edge, but for a
 * faint rest of what is selected, and only that can be picked outside. Without a margin nothing changes.
 */
export function installPageMargin(canvas: SceneCanvas & { __pageMargin?: boolean }): void {
  if (canvas.__pageMargin) return;
  canvas.__pageMargin = true;
  const isLive = (ctx: CanvasRenderingContext2D) => ctx === canvas.getContext();
  const boxFor = (ctx: CanvasRenderingContext2D) => (isLive(ctx) ? sheetBox(canvas) : pageBox(canvas));
  hook(canvas, '_renderBackground', (own, ctx: CanvasRenderingContext2D) => {
    const page = boxFor(ctx);
    if (page && isLive(ctx)) drawSheet(ctx, page);
    within(page, ctx, () => own.call(canvas, ctx));
  });
  hook(canvas, '_renderObjects', (own, ctx: CanvasRenderingContext2D, objects: SceneObject[]) => {
    const box = boxFor(ctx);
    const [zoomX, , , zoomY] = canvas.viewportTransform;
    // Objects are drawn in page units.
    const page = box && { left: 0, top: 0, width: box.width / zoomX, height: box.height / zoomY };
    within(page, ctx, () => own.call(canvas, ctx, objects));
    if (page && isLive(ctx)) drawGhosts(ctx, canvas, objects);
  });
  hook(canvas, '_renderOverlay', (own, ctx: CanvasRenderingContext2D) => {
    within(boxFor(ctx), ctx, () => own.call(canvas, ctx));
  });
  hook(canvas, 'findTarget', (own, event: TPointerEvent) => {
    const found = own.call(canvas, event);
    return isPickable(canvas, found.target, event) ? found : { subTargets: [], currentSubTargets: [] };
  });
}

/** Outside the page only what is selected can be picked. */
function isPickable(canvas: SceneCanvas, target: SceneObject | undefined, event: TPointerEvent): boolean {
  if (!target || !pageBox(canvas)) return true;
  if (target === canvas.getActiveObject() || canvas.getActiveObjects().includes(target)) return true;
  const { x, y } = canvas.getScenePoint(event);
  const { width, height } = pageSize(canvas);
  return x >= 0 && y >= 0 && x <= width && y <= height;
}
