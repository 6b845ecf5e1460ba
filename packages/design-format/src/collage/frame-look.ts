import { clamp } from '../video/maths.ts';
import { frameBox } from './frame-place.ts';
import type { CollageProject, FrameItem, PlacedBox } from './project-types.ts';

/** An outline, counted from the top left corner of the frame's box, or of its photo's area. */
export type FrameOutline =
  | { kind: 'rect'; x: number; y: number; w: number; h: number; r: number }
  | { kind: 'ellipse'; cx: number; cy: number; rx: number; ry: number }
  /** `d` is drawn in a box of 100 × 100, which is scaled to this place. */
  | { kind: 'path'; d: string; x: number; y: number; w: number; h: number; evenOdd?: true };

export interface FrameLook {
  box: PlacedBox;
  /** The whole frame: it casts the shadow and carries the border. */
  outline: FrameOutline;
  /** Where the photo shows, and what cuts it, counted from the area's own corner. */
  photo: { x: number; y: number; w: number; h: number; outline: FrameOutline };
  /** The paper under the photo of a polaroid. */
  card?: FrameOutline;
}

/** A rectangle whose corners are as round as it allows. */
export const rect = (x: number, y: number, w: number, h: number, r: number): FrameOutline => ({
  kind: 'rect',
  x,
  y,
  w,
  h,
  r: clamp(r, 0, Math.min(w, h) / 2),
});

/** The largest square in the middle of an area. */
export function square(w: number, h: number): { x: number; y: number; s: number } {
  const s = Math.min(w, h);
  return { x: (w - s) / 2, y: (h - s) / 2, s };
}

const ellipse = (w: number, h: number, rx: number, ry: number): FrameOutline => ({
  kind: 'ellipse',
  cx: w / 2,
  cy: h / 2,
  rx,
  ry,
});

/** Corners of "rounded" frames are at least this share of the shorter side, unless the frame has its own. */
const SOFT = 0.12;

function outlineOf(frame: FrameItem, w: number, h: number, usual: number): FrameOutline {
  const { x, y, s } = square(w, h);
  const { shape, path: d = '', evenOdd, radius = usual } = frame;
  if (shape === 'rounded') return rect(0, 0, w, h, frame.radius ?? Math.max(usual, SOFT * s));
  if (shape === 'square') return rect(x, y, s, s, radius);
  if (shape === 'circle') return ellipse(w, h, s / 2, s / 2);
  if (shape === 'oval') return ellipse(w, h, w / 2, h / 2);
  if (shape === 'path') return { kind: 'path', d, x, y, w: s, h: s, ...(evenOdd && { evenOdd }) };
  return rect(0, 0, w, h, radius);
}

/** A card with its photo, which leaves more room below than at the sides. */
function polaroid(box: PlacedBox, radius: number): FrameLook {
  const { width, height } = box;
  const side = Math.min(width, height);
  const pad = 0.06 * side;
  const foot = 0.2 * side;
  const w = Math.max(1, width - 2 * pad);
  const h = Math.max(1, height - pad - foot);
  const card = rect(0, 0, width, height, Math.min(radius, 0.03 * side));
  return { box, outline: card, photo: { x: pad, y: pad, w, h, outline: rect(0, 0, w, h, 0) }, card };
}

/** What is drawn of a frame, and where. */
export function frameLook(project: CollageProject, frame: FrameItem): FrameLook {
  const box = frameBox(project, frame);
  if (frame.shape === 'polaroid') return polaroid(box, frame.radius ?? project.radius);
  const { width: w, height: h } = box;
  const outline = outlineOf(frame, w, h, project.radius);
  return { box, outline, photo: { x: 0, y: 0, w, h, outline } };
}

/** An outline as path data; one of the kind "path" stays in its box of 100 × 100. */
export function outlinePath(outline: FrameOutline): string {
  if (outline.kind === 'path') return outline.d;
  if (outline.kind === 'ellipse') {
    const { cx, cy, rx, ry } = outline;
    return `M${cx - rx} ${cy}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;
  }
  const { x, y, w, h, r } = outline;
  if (r <= 0) return `M${x} ${y}h${w}v${h}h${-w}Z`;
  const corner = (dx: number, dy: number): string => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const across = w - 2 * r;
  const down = h - 2 * r;
  return `M${x + r} ${y}h${across}${corner(r, r)}v${down}${corner(-r, r)}h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}Z`;
}
