import { clamp01, type DrawingStroke, type ShapeClip } from '@vantelle/design-format/video/index';
import { withinReach } from '@vantelle/design-format/video/pen-way';
import type { Context2D } from './host.ts';
import { keptCanvas } from './kept-canvas.ts';
import { setShadow } from './shadow.ts';

const takeLayer = keptCanvas();

type Ink = Pick<DrawingStroke, 'd' | 'color' | 'width' | 'cap' | 'filled'>;

function paintStroke(g: Context2D, { d, color, width, cap, filled }: Ink): void {
  const path = new Path2D(d);
  if (filled) {
    g.fillStyle = color;
    return g.fill(path);
  }
  g.strokeStyle = color;
  g.lineWidth = Math.max(0.01, width);
  g.lineCap = cap === 'butt' ? 'butt' : 'round';
  g.lineJoin = 'round';
  g.stroke(path);
}

/** Strokes that follow each other and meet what is below in the same way. */
interface Run {
  operation: GlobalCompositeOperation;
  strokes: DrawingStroke[];
}

function runsOf(strokes: readonly DrawingStroke[], own: GlobalCompositeOperation): Run[] {
  const runs: Run[] = [];
  for (const stroke of strokes) {
    const operation = own === 'source-over' && stroke.blend === 'multiply' ? 'multiply' : own;
    if (runs.at(-1)?.operation === operation) runs.at(-1)!.strokes.push(stroke);
    else runs.push({ operation, strokes: [stroke] });
  }
  return runs;
}

/** Draws strokes one over the other; `alpha` is what each one's own opacity is multiplied with. */
function paintRun(g: Context2D, { strokes }: Run, alpha: number): void {
  for (const stroke of strokes) {
    g.globalAlpha = clamp01(clamp01(stroke.opacity) * alpha);
    paintStroke(g, stroke);
  }
}

/** Puts strokes together on a canvas of their own first, so that they don't darken each other where they cross. */
function layRun(g: Context2D, run: Run, alpha: number, shared: number): void {
  const layer = takeLayer(g.canvas.width, g.canvas.height, g);
  if (!layer) return paintRun(g, run, alpha);
  layer.setTransform(g.getTransform());
  paintRun(layer, run, 1 / (shared || 1));
  g.save();
  g.resetTransform();
  g.globalAlpha = alpha * shared;
  g.drawImage(layer.canvas, 0, 0);
  g.restore();
}

/** How many times across its box one line goes, and all of a drawing together: an hour of colouring in with a crayon. */
const LINE = 5000;
const ALL = 20_000;

function reachable(strokes: readonly DrawingStroke[], across: number): DrawingStroke[] {
  let left = ALL * across;
  return strokes.map((stroke) => {
    const { data, way } = withinReach(stroke.d, Math.min(left, LINE * across));
    left -= way;
    return data === stroke.d ? stroke : { ...stroke, d: data };
  });
}

/** Draws lines made by hand into their box. */
export function drawDrawing(
  g: Context2D,
  { view, strokes = [], shadow }: Pick<ShapeClip, 'view' | 'strokes' | 'shadow'>,
  w: number,
  h: number,
): void {
  if (!view || !(view.width > 0 && view.height > 0) || strokes.length === 0) return;
  const alpha = g.globalAlpha;
  const opacities = new Set(strokes.map(({ opacity }) => opacity));
  const shared = opacities.size === 1 ? clamp01(strokes[0]!.opacity) : 1;
  const runs = runsOf(reachable(strokes, Math.max(view.width, view.height)), g.globalCompositeOperation);
  const isPlain =
    alpha === 1 && shared === 1 && !shadow && runs.every((run) => run.operation === 'source-over');
  g.scale(w / view.width, h / view.height);
  g.translate(-view.x, -view.y);
  setShadow(g, shadow);
  for (const run of runs) {
    g.globalCompositeOperation = run.operation;
    if (strokes.length === 1 || isPlain) paintRun(g, run, alpha);
    else layRun(g, run, alpha, shared);
  }
}
