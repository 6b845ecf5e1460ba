import type { SceneObject } from './contracts.ts';
import { hook, util } from './scene.ts';

type Context = CanvasRenderingContext2D;

/** How long the window may be held up at a time. */
const SLICE_MS = 8;

/** An object with a bitmap of its own, in the library's words. */
type WithBitmap = SceneObject & {
  _createCacheCanvas(): void;
  _cacheCanvas?: HTMLCanvasElement;
  _cacheContext: Context;
};

const pause = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

/**
 * Draws the bitmap of an object that has just been put on its canvas bit by bit, where doing so at once would hold the window
 * up. The canvas shows the object when that has ended. Whatever needs it sooner, or changes it, has it drawn at once.
 * Each step draws in pixels of the page; all steps together draw what the object is.
 */
export async function drawAhead(
  object: SceneObject,
  steps: Iterable<(context: Context) => void>,
): Promise<void> {
  const { canvas } = object;
  if (!canvas || !object.shouldCache()) return;
  const target = object as WithBitmap;
  target._createCacheCanvas();
  target.dirty = false;
  const { _cacheCanvas: bitmap, _cacheContext: context } = target;
  const view = canvas.viewportTransform.join();
  let isWaiting = true;
  const isLeft = (): boolean =>
    isWaiting &&
    !target.dirty &&
    target.canvas === canvas &&
    target._cacheCanvas === bitmap &&
    view === canvas.viewportTransform.join();

  hook(target, 'render', (own, onto: Context) => {
    if (isLeft() && onto === canvas.getContext()) return;
    if (isWaiting) target.dirty = true;
    isWaiting = false;
    own.call(target, onto);
  });
  await drawInSlices(steps, context, target, isLeft);
  if (isLeft()) isWaiting = false;
  Reflect.deleteProperty(target, 'render');
  canvas.requestRenderAll();
}

async function drawInSlices(
  steps: Iterable<(context: Context) => void>,
  context: Context,
  target: SceneObject,
  isLeft: () => boolean,
): Promise<void> {
  const { x, y } =
    (target as { pathOffset?: { x: number; y: number } }).pathOffset ?? target.getCenterPoint();
  const glance = util.createCanvasElement().getContext('2d')!;
  let [count, most, started] = [0, 16, performance.now()];
  context.save();
  context.translate(-x, -y);
  for (const step of steps) {
    step(context);
    if (++count < most) continue;
    // Browsers put drawing off until somebody looks at it.
    glance.drawImage(context.canvas, 0, 0, 1, 1, 0, 0, 1, 1);
    const share = SLICE_MS / Math.max(0.1, performance.now() - started);
    [count, most] = [0, Math.max(1, Math.round(most * Math.min(2, Math.max(0.25, share))))];
    await pause();
    if (!isLeft()) break;
    started = performance.now();
  }
  context.restore();
}
