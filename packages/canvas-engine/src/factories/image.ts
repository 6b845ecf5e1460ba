import { CanvasHelper, FIRST_MOMENT } from '../canvas-helper.ts';
import { CanvasService } from './canvas-service.ts';
import type { SceneObject } from '../contracts.ts';
import { mongoObjectId } from '../element-record.ts';
import { FabricImage } from '../scene.ts';
import { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';

/** Milliseconds that an animated picture shows each frame when it doesn't say. */
const FRAME_TIME = 30;

/** Makes pictures, animated pictures and videos. */
export class Image extends ElementFactory {
  make(options: ElementOptions): Promise<SceneObject> {
    return options.qtvMineType?.includes('video') ? makeVideo(options) : makePicture(options);
  }

  async add(options: ElementOptions): Promise<SceneObject> {
    this.canvas.setLoading(true);
    try {
      const picture = await this.make(options);
      this.place(picture, options.isCenter);
      if (!CanvasService.getOption('puttingImageIntoFrame')) this.canvas.qtvDataChanged();
      CanvasService.setOption('puttingImageIntoFrameItem', picture);
      return picture;
    } finally {
      CanvasService.setOption('puttingImageIntoFrame', false);
      this.canvas.setLoading(false);
    }
  }
}

async function makePicture(options: ElementOptions): Promise<FabricImage> {
  const picture = await FabricImage.fromURL(options.src ?? '', { crossOrigin: 'anonymous' });
  const { spriteSrc = null, frameTime } = options;
  const frames = { spriteSrc, qtvFrameTime: frameTime || FRAME_TIME };
  const isAnimated = options.qtvMineType === 'image/gif';
  return picture.set({ ...valuesOf(options, picture), ...(isAnimated && frames) });
}

async function makeVideo(options: ElementOptions): Promise<FabricImage> {
  const { src = '', width, height } = options;
  const id = mongoObjectId();
  const video = await CanvasHelper.getFirstFrame(src, { id, width, height });
  const picture = new FabricImage(video, { width, height });
  const values = { id, videoSrc: src, qtvCurrentTime: FIRST_MOMENT, qtvMineType: 'video/mp4' };
  return picture.set({ ...valuesOf(options, picture), ...values });
}

const valuesOf = (options: ElementOptions, { width, height }: FabricImage) => ({
  id: mongoObjectId(),
  qtvElementId: options.qtvElementId,
  left: options.left ?? 0,
  top: options.top ?? 0,
  width: options.width ?? width,
  height: options.height ?? height,
  scaleX: options.scaleX ?? 1,
  scaleY: options.scaleY ?? 1,
  qtvElementType: 'image',
  qtvElementType2: options.qtvElementType2 ?? null,
  qtvStyles: {},
  qtvName: options.qtvName,
  qtvMineType: options.qtvMineType,
  qtvColors: options.qtvColors,
  perPixelTargetFind: true,
  strokeWidth: 0,
  qtvIsWatermark: false,
  qtvSelectionControl: 'turn_off_middle_point',
  qtvReviewSrc: options.review_src,
  canRemoveBg: options.canRemoveBg ?? false,
});
