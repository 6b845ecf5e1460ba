import { pageSize, type SceneCanvas } from '@vantelle/canvas-engine';
import type { InkGround } from '../../../../shared/pens/index.ts';

/** The page on its board, for the ink that lies over it. */
export const pageGround = (canvas: SceneCanvas): InkGround => ({
  canvas: canvas.upperCanvasEl,
  get density() {
    return canvas.getRetinaScaling();
  },
  get view() {
    return canvas.viewportTransform;
  },
  get size() {
    return pageSize(canvas);
  },
  whenDrawn: (tell) => void canvas.once('after:render', tell),
});
