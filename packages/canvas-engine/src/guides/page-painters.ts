import type { SceneCanvas } from '../contracts.ts';
import { hook } from '../scene.ts';

/**
 * Paints over the page's elements and under the handles of what is chosen, whenever a person sees the page drawn.
 * Pictures that are made of the page never have it. The context counts in device pixels of the canvas element.
 */
export function paintOverPage(canvas: SceneCanvas, paint: (context: CanvasRenderingContext2D) => void): void {
  hook(canvas, 'drawControls', (own, context: CanvasRenderingContext2D) => {
    if (context === canvas.getContext()) {
      context.save();
      context.setTransform(1, 0, 0, 1, 0, 0);
      paint(context);
      context.restore();
    }
    own.call(canvas, context);
  });
}
