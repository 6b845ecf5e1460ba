import type { SceneObject } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { replaceWriter, type Restore } from './own-writers.ts';

/** As fine as a person sees in print. */
const QUALITY = 0.92;

function isOpaque(canvas: HTMLCanvasElement): boolean {
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height);
  const pixels = new Uint32Array(data.buffer);
  return pixels.every((pixel) => pixel >>> 24 === 255);
}

/** A drawing surface as a picture file: a photo in the format for photos, which takes a tenth of the time and room. */
export const fileOf = (canvas: HTMLCanvasElement): string =>
  isOpaque(canvas) ? canvas.toDataURL('image/jpeg', QUALITY) : canvas.toDataURL();

/** Writes pictures that were changed by filters, and frames of videos, as files that are no larger than they must be. */
export const writePictureFiles = (objects: readonly SceneObject[]): Restore[] =>
  objects
    .filter((object) => object instanceof FabricImage)
    .flatMap((picture) => {
      const canvas: unknown = picture.getElement();
      if (!(canvas instanceof HTMLCanvasElement) || !canvas.width || !canvas.height) return [];
      return [replaceWriter(picture, 'getSrc', () => fileOf(canvas))];
    });
