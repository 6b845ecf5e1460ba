/** A part of a photo, in its own pixels. */
export interface PhotoPart {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Opens a photo without reading its pixels; fails when it can't be had. */
export function openPhoto(url: string): Promise<HTMLImageElement> {
  const { promise, resolve, reject } = Promise.withResolvers<HTMLImageElement>();
  const photo = new Image();
  photo.onload = () => resolve(photo);
  photo.onerror = () => reject(new Error('The photo can’t be read.'));
  photo.src = url;
  return promise;
}

export const wholeOf = ({ naturalWidth, naturalHeight }: HTMLImageElement): PhotoPart => ({
  x: 0,
  y: 0,
  width: naturalWidth || 1,
  height: naturalHeight || 1,
});

/** Reads a part of a photo in a smaller size; it never gets larger, as that would show no more of it. */
export async function readPart(
  photo: HTMLImageElement,
  part: PhotoPart,
  scale: number,
): Promise<ImageBitmap> {
  await photo.decode();
  const sides = [part.width, part.height].map((side) => Math.max(1, Math.round(side * Math.min(1, scale))));
  const canvas = new OffscreenCanvas(sides[0]!, sides[1]!);
  const g = canvas.getContext('2d', { willReadFrequently: true })!;
  g.imageSmoothingQuality = 'high';
  g.drawImage(photo, part.x, part.y, part.width, part.height, 0, 0, canvas.width, canvas.height);
  return canvas.transferToImageBitmap();
}
