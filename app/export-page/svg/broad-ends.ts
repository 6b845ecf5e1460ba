import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { withoutGround } from '../drawn-page.ts';
import type { End } from './page-ends.ts';
import { withoutWords } from './wordless.ts';

/** Pixels for each page unit of the drawing that tells how broad something is, and how far it reaches in from the end. */
const SCALE = 2;
const DEPTH = 6;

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

/** Whether an object is about as broad at its end as a little before, and not round or pointed there. */
export function endsBroadly(object: SceneObject, canvas: SceneCanvas, end: End): boolean {
  const { data, width, height } = drawEnd(object, canvas, end);
  const { isAcross, isFirst } = end.side;
  const breadthAt = (depth: number): number => {
    const line = isFirst ? depth : DEPTH - 1 - depth;
    let sum = 0;
    for (let along = 0; along < (isAcross ? height : width); along++)
      sum += data[4 * (isAcross ? along * width + line : line * width + along) + 3]!;
    return sum;
  };
  // The last pixel may be soft.
  return breadthAt(1) > KEPT * breadthAt(DEPTH - 1);
}
