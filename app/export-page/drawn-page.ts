import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';

/** The page that was drawn last. */
export function drawnPage(): SceneCanvas {
  if (!window.quorrinCanvas) throw new Error('No page has been drawn yet.');
  return window.quorrinCanvas;
}

/** Runs a step while the page has neither colour nor pictures of its own, only its objects. */
export function withoutGround<Result>(canvas: SceneCanvas, step: () => Result): Result {
  const { backgroundColor, backgroundImage, overlayImage } = canvas;
  Object.assign(canvas, { backgroundColor: '', backgroundImage: undefined, overlayImage: undefined });
  try {
    return step();
  } finally {
    Object.assign(canvas, { backgroundColor, backgroundImage, overlayImage });
  }
}

/**
 * Takes the page colour away, and lets every object that has another blend mode for that case take it: one that punches
 * its shape out of what lies below, for instance. Answers how to put all of it back.
 */
export function takeColourOff(canvas: SceneCanvas, objects: readonly SceneObject[]): () => void {
  const colour = canvas.backgroundColor;
  const changed = objects.filter((object) => object.globalCompositeOperationInDownload);
  const before = changed.map((object) => object.globalCompositeOperation);
  canvas.backgroundColor = '';
  for (const object of changed) object.globalCompositeOperation = object.globalCompositeOperationInDownload!;
  return () => {
    canvas.backgroundColor = colour;
    changed.forEach((object, index) => (object.globalCompositeOperation = before[index]!));
  };
}
