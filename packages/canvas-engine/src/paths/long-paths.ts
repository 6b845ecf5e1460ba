/**
 * A path of many thousand commands, such as a drawing that somebody worked on for minutes, takes longer to draw than a
 * window may be held up. While the page is zoomed, its bitmap is shown larger or smaller; a sharp one follows.
 */
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { drawInSlices, type WithBitmap } from '../speed/draw-ahead.ts';
import { Canvas, Color, holding, hook, Path, util } from '../scene.ts';

type Context = CanvasRenderingContext2D;

/** Shorter paths are drawn anew with each zoom. */
const LONG = 5000;
/** So many commands are drawn at a time. */
const PIECE = 250;
/** Pieces of a line overlap by so many commands: straight ends that only touch would leave a seam. */
const OVERLAP = 4;
/** A path that is stretched by more than this share is another picture. */
const STRETCH = 0.02;
/** Milliseconds after the last zoom. */
const PAUSE = 150;

type LongPath = Path &
  WithBitmap & { zoomX: number; zoomY: number; cacheTranslationX: number; cacheTranslationY: number };

/** What says where a bitmap belongs, beside the bitmap itself. */
const BITMAP_FIELDS = [
  '_cacheCanvas',
  '_cacheContext',
  'zoomX',
  'zoomY',
  'cacheTranslationX',
  'cacheTranslationY',
] as const;

/** Paths whose bitmap shows nearly what it should. */
const rough = new WeakSet<SceneObject>();
const waiting = new WeakMap<SceneObject, ReturnType<typeof setTimeout>>();

/** The path that the window shows at this moment; null while a page is drawn for anything else. */
let shown: Path | null = null;

export function keepLongPathsWhileZooming(): void {
  hook(Path.prototype, 'render', function (this: LongPath, own, context: Context) {
    shown = this.path.length > LONG && isForWindow(this, context) ? this : null;
    own.call(this, context);
    shown = null;
  });
  // Nobody changes a path in place: the record of a long one shares it.
  hook(Path.prototype, 'toObject', function (this: LongPath, own, ...keys) {
    const { path } = this;
    if (path.length <= LONG) return own.apply(this, keys);
    return { ...holding(this, { path: [] }, () => own.apply(this, keys)), path };
  });
  hook(Path.prototype, 'renderCache', function (this: LongPath, own, options?: object) {
    if (shown === this && (rough.has(this) || isOnlyZoomed(this))) return drawSoon(this);
    if (rough.delete(this)) this.dirty = true;
    own.call(this, options);
  });
}

/** Whether this drawing is for the eyes, or to find out what lies under the pointer. */
const isForWindow = ({ canvas }: Path, context: Context): boolean =>
  canvas instanceof Canvas && (context === canvas.getContext() || context === canvas['pixelFindContext']);

/** Whether its bitmap shows all that it should, only larger or smaller. */
function isOnlyZoomed(path: LongPath): boolean {
  if (!path._cacheCanvas || path.dirty || path.clipPath) return false;
  const { zoomX, zoomY } = path._limitCacheSize(path._getCacheCanvasDimensions());
  const across = zoomX / path.zoomX;
  const down = zoomY / path.zoomY;
  // Very large bitmaps are a little narrower than they should be.
  return across !== 1 && Math.abs(across / down - 1) < STRETCH;
}

function drawSoon(path: LongPath): void {
  clearTimeout(waiting.get(path));
  waiting.set(
    path,
    setTimeout(() => void drawSharply(path), PAUSE),
  );
}

/** Draws a new bitmap beside the one that is shown, and puts it in its place. */
async function drawSharply(path: LongPath): Promise<void> {
  const canvas = path.canvas as SceneCanvas | undefined;
  if (!canvas || path.dirty) return;
  const next = Object.create(path) as LongPath;
  next._createCacheCanvas();
  const { _cacheCanvas: bitmap, path: commands } = path;
  const view = canvas.viewportTransform.join();
  const isStillAsked = (): boolean =>
    path.canvas === canvas &&
    !path.dirty &&
    path._cacheCanvas === bitmap &&
    path.path === commands &&
    view === canvas.viewportTransform.join();
  await drawInSlices(piecesOf(path), next._cacheContext, isStillAsked);
  if (!isStillAsked()) return;
  for (const field of BITMAP_FIELDS) Reflect.set(path, field, next[field as keyof LongPath]);
  rough.delete(path);
  canvas.requestRenderAll();
}

/**
 * Changes a path that people see change, as under a rubber. The bitmap of a long one isn't drawn anew each time: `paint`
 * does nearly the same to it, in pixels of the page, until nothing has changed for a moment.
 */
export function changeOnBitmap(path: Path, change: () => void, paint: (context: Context) => void): void {
  const target = path as LongPath;
  if (path.path.length <= LONG || !target._cacheCanvas || target.dirty) return change();
  const before = path.pathOffset;
  change();
  const { pathOffset: centre } = path;
  // The bitmap lies round the centre, which may have moved.
  target.cacheTranslationX += (centre.x - before.x) * target.zoomX;
  target.cacheTranslationY += (centre.y - before.y) * target.zoomY;
  const { _cacheContext: context, zoomX, zoomY, cacheTranslationX, cacheTranslationY } = target;
  context.save();
  context.setTransform(zoomX, 0, 0, zoomY, cacheTranslationX, cacheTranslationY);
  context.transform(...util.invertTransform(path.calcTransformMatrix()));
  paint(context);
  context.restore();
  target.dirty = false;
  rough.add(path);
}

/** One line in one colour covers itself, however many pieces it is drawn in. */
const isPlainLine = ({ fill, stroke, strokeDashArray, shadow }: Path): boolean =>
  !fill &&
  !shadow &&
  !strokeDashArray?.length &&
  typeof stroke === 'string' &&
  new Color(stroke).getAlpha() === 1;

function* piecesOf(path: LongPath): Generator<(context: Context) => void> {
  const commands = path.path;
  const size = isPlainLine(path) ? PIECE : commands.length;
  for (let start = 0; start < commands.length; start += size) {
    const from = Math.max(0, start - OVERLAP);
    const piece = commands.slice(from, start + size);
    const before = commands[from - 1];
    // A piece begins where the command before it ended.
    if (before && before.length > 1 && piece[0]![0] !== 'M')
      piece.unshift(['M', before.at(-2) as number, before.at(-1) as number]);
    const part = Object.create(path) as LongPath;
    Object.defineProperty(part, 'path', { value: piece });
    yield (context) => part._render(context);
  }
}
