import type { SceneCanvas } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { FabricImage } from '../scene.ts';

/** A page's background: none, a picture or a colour, looked for in this order. */
export interface Background {
  isTransparent?: boolean;
  src?: string;
  review_src?: string;
  qtvElementId?: string;
  /** The picture's own size. */
  width?: number;
  height?: number;
  scaleX?: number;
  scaleY?: number;
  color?: string;
}

/** Sets the page's background. */
export class CanvasBackground {
  async setBackground(canvas: SceneCanvas, background: Background): Promise<void> {
    canvas.setLoading(true);
    try {
      if (background.isTransparent) canvas.backgroundColor = '';
      else if (background.src) canvas.backgroundImage = await centredPicture(canvas, background);
      else canvas.backgroundColor = background.color ?? '';
      canvas.renderAll();
      canvas.qtvDataChanged();
    } finally {
      canvas.setLoading(false);
    }
  }
}

async function centredPicture(canvas: SceneCanvas, background: Background): Promise<FabricImage> {
  const { src = '', review_src: qtvReviewSrc, qtvElementId, scaleX = 1, scaleY = 1 } = background;
  const picture = await FabricImage.fromURL(src, { crossOrigin: 'anonymous' });
  const { width = picture.width, height = picture.height } = background;
  const page = pageSize(canvas);
  return picture.set({
    qtvReviewSrc,
    qtvElementId,
    qtvElementType: 'image',
    width,
    height,
    scaleX,
    scaleY,
    originX: 'left',
    originY: 'top',
    left: (page.width - width * scaleX) / 2,
    top: (page.height - height * scaleY) / 2,
  });
}
