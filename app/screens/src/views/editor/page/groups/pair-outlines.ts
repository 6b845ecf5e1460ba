import { paintOverPage, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { Point } from '@vantelle/canvas-engine/scene';

const MASK = 'rgba(124, 58, 237, 0.9)';
const PICTURE = 'rgba(37, 99, 235, 0.9)';
/** In pixels of the screen. */
const LINE = 1.25;
const DASHES = [5, 4];

/** The corners of an element's box on the page, wherever it is being dragged. */
function cornersOf(element: SceneObject): Point[] {
  const x = element.width / 2;
  const y = element.height / 2;
  const corners = [new Point(-x, -y), new Point(x, -y), new Point(x, y), new Point(-x, y)];
  return corners.map((corner) => corner.transform(element.calcTransformMatrix()));
}

/** Shows how far a mask and its picture reach while they are open: of both, only what they share can be seen. */
export function outlinePair(
  canvas: SceneCanvas,
  read: () => readonly [mask: SceneObject, picture: SceneObject] | null,
): void {
  paintOverPage(canvas, (context) => {
    const pair = read();
    if (!pair) return;
    const density = canvas.getRetinaScaling();
    context.scale(density, density);
    context.lineWidth = LINE;
    context.setLineDash(DASHES);
    pair.forEach((element, index) => {
      context.strokeStyle = index ? PICTURE : MASK;
      context.beginPath();
      for (const corner of cornersOf(element)) {
        const { x, y } = corner.transform(canvas.viewportTransform);
        context.lineTo(x, y);
      }
      context.closePath();
      context.stroke();
    });
  });
}
