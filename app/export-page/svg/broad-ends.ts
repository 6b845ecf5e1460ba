import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { withoutGround } from '../drawn-page.ts';
import type { End } from './page-ends.ts';
import { withoutWords } from './wordless.ts';

/** Pixels for each page unit of the drawing that tells how broad something is, and how far it reaches in from the end. */
const SCALE = 2;
const DEPTH = 60;

/** So many pixels within its end, something is compared with how broad it is there. */
const BEFORE = 4;

/** The share of its breadth that something keeps up to its end, where that is a side. A circle keeps half of it. */
const KEPT = 0.75;

/** An object as the page shows it right before it ends, without its words and what it casts round itself. */
function drawEnd(object: SceneObject, canvas: SceneCanvas, { side, at }: End): ImageData {
  const depth = DEPTH / SCALE;
  const start = side.isFirst ? at : at - depth;
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = canvas;
  const area = side.isAcross
    ? { left: start, top: 0, width: depth, height }
    : { left: 0, top: start, width, height: depth };
  const bare = { shadow: null, qtvStyles: { textBox: object.qtvStyles?.textBox } };
  const draw = () => withoutWords(object, () => canvas.toCanvasElement(SCALE, area));
  const drawing = withoutGround(canvas, () =>
    holding(canvas, { _objects: [object] }, () => holding(object, bare, draw)),
  );
  return drawing.getContext('2d')!.getImageData(0, 0, drawing.width, drawing.height);
}

/**
 * Where an object ends that is about as broad there as a little before; nowhere if it is round or pointed. Its paint may
 * end before its box does: that of a line has room for the outline all round.
 */
export function broadEnd(object: SceneObject, canvas: SceneCanvas, end: End): End | undefined {
  const { data, width, height } = drawEnd(object, canvas, end);
  const { isAcross, isFirst } = end.side;
  /** How solid all that shows at a depth is, from 1 to 255. */
  const seenAt = (depth: number): number[] => {
    const line = isFirst ? depth : DEPTH - 1 - depth;
    return Array.from(
      { length: isAcross ? height : width },
      (_, along) => data[4 * (isAcross ? along * width + line : line * width + along) + 3]!,
    ).filter((strength) => strength > 0);
  };
  const breadthOf = (seen: readonly number[]): number => seen.reduce((sum, strength) => sum + strength, 0);
  let depth = 0;
  while (depth < DEPTH - BEFORE - 2 && !seenAt(depth).length) depth++;
  // The last pixel may be soft.
  const seen = seenAt(depth + 1);
  if (breadthOf(seen) <= KEPT * breadthOf(seenAt(depth + 1 + BEFORE))) return undefined;
  const isFaint = seen.filter((strength) => strength < 255).length > seen.length / 2;
  return { ...end, isFaint, at: end.at + (isFirst ? depth : -depth) / SCALE };
}
