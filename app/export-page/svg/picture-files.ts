import type { SceneObject } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { replaceWriter, type Restore } from './own-writers.ts';

const XLINK = 'http://www.w3.org/1999/xlink';

/** As fine as a person sees in print. */
const QUALITY = 0.92;

/** Whether a picture has no pixels of its own. */
export const isDrawing = (address: string): boolean => /^data:image\/svg|\.svg(?:[?#]|$)/i.test(address);

/** A drawing surface whose pixels are read when it is done. */
export const surfaceOf = (width: number, height: number): CanvasRenderingContext2D =>
  Object.assign(document.createElement('canvas'), { width, height }).getContext('2d', {
    willReadFrequently: true,
  })!;

/** Whether nothing shows through a drawing surface. */
export function isOpaque(
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  { width, height } = context.canvas,
): boolean {
  const { data } = context.getImageData(0, 0, width, height);
  return new Uint32Array(data.buffer).every((pixel) => pixel >>> 24 === 255);
}

/** A drawing surface as a picture file: a photo in the format for photos, which takes a tenth of the time and room. */
export const fileOf = (canvas: HTMLCanvasElement): string =>
  isOpaque(canvas.getContext('2d')!) ? canvas.toDataURL('image/jpeg', QUALITY) : canvas.toDataURL();

/** Files of drawing surfaces, by the short addresses that stand for them while the page is written. */
export type SurfaceFiles = Map<string, string>;

/**
 * Writes pictures that were changed by filters, and frames of videos, as files that are no larger than they must be. The
 * tiles of a repeated picture share its surface, and with it one file.
 */
export function writePictureFiles(objects: readonly SceneObject[], files: SurfaceFiles): Restore[] {
  const addresses = new Map<HTMLCanvasElement, string>();
  const addressOf = (canvas: HTMLCanvasElement): string => {
    const address = addresses.get(canvas) ?? `pellu:surface-${addresses.size}`;
    if (!addresses.has(canvas)) files.set(address, fileOf(canvas));
    addresses.set(canvas, address);
    return address;
  };
  return objects
    .filter((object) => object instanceof FabricImage)
    .flatMap((picture) => {
      const canvas: unknown = picture.getElement();
      if (!(canvas instanceof HTMLCanvasElement) || !canvas.width || !canvas.height) return [];
      return [replaceWriter(picture, 'getSrc', () => addressOf(canvas))];
    });
}

/** Puts the files in place of their short addresses. */
export function placePictureFiles(root: SVGSVGElement, files: SurfaceFiles): void {
  for (const image of root.querySelectorAll('image')) {
    const file = files.get(image.getAttribute('xlink:href') ?? '');
    if (file) image.setAttributeNS(XLINK, 'xlink:href', file);
  }
}
