import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { showWithNextFrame } from './frame-reasons.ts';
import { hook, util } from '../scene.ts';

type Context = CanvasRenderingContext2D;
type Step = (context: Context) => void;

/** How long the window may be held up at a time. */
const SLICE_MS = 8;

/** An object with a bitmap of its own, in the library's words. */
export type WithBitmap = SceneObject & {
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
export async function drawAhead(object: SceneObject, steps: Iterable<Step>): Promise<void> {
  const { canvas } = object;
  if (!canvas || !object.shouldCache()) return;
  const target = object as WithBitmap;
  target._createCacheCanvas();
  target.dirty = false;
  const { _cacheCanvas: bitmap, _cacheContext: context } = target;
  const view = canvas.viewportTransform.join();
  let isWaiting = true;
  const isUntouched = (): boolean =>
    isWaiting &&
    !target.dirty &&
    target.canvas === canvas &&
    target._cacheCanvas === bitmap &&
    view === canvas.viewportTransform.join();

  hook(target, 'render', (own, onto: Context) => {
    if (isUntouched() && onto === canvas.getContext()) return;
    if (isWaiting) target.dirty = true;
    isWaiting = false;
    own.call(target, onto);
  });
  const { x, y } =
    (object as { pathOffset?: { x: number; y: number } }).pathOffset ?? object.getCenterPoint();
  await drawInSlices(movedBy(steps, -x, -y), context, isUntouched);
  // Half of it may be there: whoever scrolled the page meanwhile would see no more.
  if (isWaiting && !isUntouched()) target.dirty = true;
  Reflect.deleteProperty(target, 'render');
  showWithNextFrame(canvas as SceneCanvas, [object]);
}

/** Steps that each leave the context as it was: between two of them somebody else may draw there. */
function* movedBy(steps: Iterable<Step>, x: number, y: number): Generator<Step> {
  for (const step of steps)
    yield (context) => {
      context.save();
      context.translate(x, y);
      step(context);
      context.restore();
    };
}

/** Takes the steps of a drawing a few at a time, as long as somebody waits for it. */
export async function drawInSlices(
  steps: Iterable<Step>,
  context: Context,
  isWaited: () => boolean,
): Promise<void> {
  const glance = util.createCanvasElement().getContext('2d')!;
  let [count, most, started] = [0, 16, performance.now()];
  for (const step of steps) {
    step(context);
    if (++count < most) continue;
    // Browsers put drawing off until somebody looks at it.
    glance.drawImage(context.canvas, 0, 0, 1, 1, 0, 0, 1, 1);
    const share = SLICE_MS / Math.max(0.1, performance.now() - started);
    [count, most] = [0, Math.max(1, Math.round(most * Math.min(2, Math.max(0.25, share))))];
    await pause();
    if (!isWaited()) return;
    started = performance.now();
  }
}
