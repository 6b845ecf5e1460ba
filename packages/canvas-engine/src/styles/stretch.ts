import type { Grid, PixelBuffer } from './pixels.ts';

function canvasOf(width: number, height: number): OffscreenCanvasRenderingContext2D {
  return new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
}

/** Pixels in another size: smooth, or with their own edges. */
export function stretch(pixels: PixelBuffer, { width, height }: Grid, smooth: boolean): PixelBuffer {
  if (pixels.width === width && pixels.height === height) return pixels;
  const data = pixels.data as Uint8ClampedArray<ArrayBuffer>;
  const from = canvasOf(pixels.width, pixels.height);
  from.putImageData(new ImageData(data, pixels.width, pixels.height), 0, 0);
  const to = canvasOf(width, height);
  to.imageSmoothingEnabled = smooth;
  to.imageSmoothingQuality = 'high';
  to.drawImage(from.canvas, 0, 0, width, height);
  return { data: to.getImageData(0, 0, width, height).data, width, height };
}
