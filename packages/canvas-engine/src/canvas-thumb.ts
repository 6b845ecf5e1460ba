import type { PageRecord } from './canvas.ts';
import { CanvasHelper } from './canvas-helper.ts';
import type { SceneObject } from './contracts.ts';
import type { ElementRecord } from './element-record.ts';
import { Fonts } from './texts/fonts.ts';
import { type ImageFormat, StaticCanvas } from './scene.ts';

/** The width of a small picture of a page, in pixels. */
const THUMB_WIDTH = 500;

type ThumbPage = Pick<PageRecord, 'width' | 'height' | 'objects' | 'background' | 'backgroundImage'>;

/** Draws pages without showing them. */
export class CanvasThumb {
  /**
   * A page as a PNG 500 pixels wide, as a picture in another format at its own size, as SVG text, or as live objects that
   * are on no canvas.
   */
  static getThumb(page: ThumbPage, format: 'objects', quality?: number): Promise<SceneObject[]>;
  static getThumb(page: ThumbPage, format?: ImageFormat | 'svg', quality?: number): Promise<string>;
  static async getThumb(page: ThumbPage, format: ImageFormat | 'svg' | 'objects' = 'png', quality = 0.6) {
    const objects = page.objects.map(withStill);
    if (format === 'objects') return CanvasHelper.makeObjects(objects);
    await Fonts.awaitFontsLoaded(objects);
    const { width, height, backgroundImage } = page;
    const canvas = new StaticCanvas(undefined, { width, height, enableRetinaScaling: false });
    try {
      // JPEG has no transparency: what is left empty would be black.
      const background = page.background || (format === 'jpeg' ? '#fff' : undefined);
      await CanvasHelper.loadFromJSONWithVideos(canvas, { objects, background, backgroundImage });
      if (format === 'svg') return canvas.toSVG();
      return canvas.toDataURL({ format, quality, multiplier: format === 'png' ? THUMB_WIDTH / width : 1 });
    } finally {
      await canvas.dispose();
    }
  }
}

/** A video shows its preview until its own frame is there. */
const withStill = (record: ElementRecord): ElementRecord =>
  record.videoSrc ? { ...record, src: record.qtvReviewSrc ?? '' } : record;
