import { TAU, type ShapeClip } from '@vantelle/design-format/video/index';
import { drawDrawing } from './draw-drawing.ts';
import { linearGradient } from './gradient.ts';
import type { Context2D } from './host.ts';
import { scaledPath } from './scaled-path.ts';
import { setShadow } from './shadow.ts';

/** A shape without a place in a video. */
export type ShapeLook = Omit<ShapeClip, 'kind' | 'id' | 'start' | 'duration' | 'opacity'>;

function star({ points = 5, inner = 0.5 }: ShapeLook, w: number, h: number): Path2D {
  const path = new Path2D();
  for (let corner = 0; corner < 2 * points; corner++) {
    const angle = (corner / (2 * points) - 0.25) * TAU;
    const reach = corner % 2 ? inner : 1;
    path.lineTo((w / 2) * (1 + Math.cos(angle) * reach), (h / 2) * (1 + Math.sin(angle) * reach));
  }
  path.closePath();
  return path;
}

type Outline = (look: ShapeLook, w: number, h: number) => Path2D;

const made = (trace: (path: Path2D, look: ShapeLook, w: number, h: number) => void): Outline =>
  function (look, w, h) {
    const path = new Path2D();
    trace(path, look, w, h);
    return path;
  };

const OUTLINES: Readonly<Record<string, Outline>> = {
  rect: made((path, { radius = 0 }, w, h) => path.roundRect(0, 0, w, h, Math.max(0, radius))),
  ellipse: made((path, _look, w, h) => path.ellipse(w / 2, h / 2, w / 2, h / 2, 0, 0, TAU)),
  line: made((path, _look, w, h) => {
    path.moveTo(0, h / 2);
    path.lineTo(w, h / 2);
  }),
  path: (look, w, h) => (look.path ? scaledPath(look.path, w, h) : star(look, w, h)),
};

/** Dashes of a line by its width; dots are dashes without a length and with round ends. */
const DASHES: Readonly<Record<string, (width: number) => number[]>> = {
  dashed: (width) => [3 * width, 2 * width],
  dotted: (width) => [0.001, 2 * width],
};

function fill(g: Context2D, look: ShapeLook, outline: Path2D, w: number, h: number): void {
  const { fill: colour, fill2, angle = 90, evenOdd, faces = [] } = look;
  if (!colour) return;
  const box = { x: 0, y: 0, width: w, height: h };
  g.fillStyle = fill2 ? linearGradient(g, box, angle, [colour, fill2]) : colour;
  g.fill(outline, evenOdd ? 'evenodd' : 'nonzero');
  setShadow(g, undefined);
  g.fillStyle = 'rgba(0, 0, 0, 0.22)';
  for (const face of faces) g.fill(scaledPath(face, w, h));
}

function outline(g: Context2D, { stroke }: ShapeLook, path: Path2D): void {
  if (!stroke || !(stroke.width > 0)) return;
  const dashes = stroke.dash && DASHES[stroke.dash]?.(stroke.width);
  g.strokeStyle = stroke.color;
  g.lineWidth = stroke.width;
  if (dashes) g.lineCap = 'round';
  g.setLineDash(dashes ?? []);
  g.stroke(path);
  g.setLineDash([]);
}

/** Draws a shape into its box. The lengths of its shadow are canvas pixels. */
export function drawShape(g: Context2D, look: ShapeLook, w: number, h: number): void {
  if (look.shape === 'drawing') return drawDrawing(g, look, w, h);
  const path = (OUTLINES[look.shape] ?? star)(look, w, h);
  setShadow(g, look.shadow);
  if (look.shape !== 'line') fill(g, look, path, w, h);
  outline(g, look, path);
  setShadow(g, undefined);
}
