import type { Size } from '@vantelle/design-format';

type Source = CanvasImageSource &
  Partial<{ width: number | SVGAnimatedLength; height: number | SVGAnimatedLength }>;

const paper = (width: number, height: number): CanvasRenderingContext2D => {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  return context;
};

/** A copy of a picture whose longer side has at most so many pixels. */
export function fit(picture: Source, { width, height }: Size, longest: number): HTMLCanvasElement {
  const scale = Math.min(1, longest / Math.max(width, height));
  const side = (length: number): number => Math.max(1, Math.round(length * scale));
  const context = paper(side(width), side(height));
  context.drawImage(picture, 0, 0, context.canvas.width, context.canvas.height);
  return context.canvas;
}

/** A drawing that came as the bytes of a PNG. */
export async function pictureIn(bytes: Uint8Array, longest: number): Promise<HTMLCanvasElement> {
  const bitmap = await createImageBitmap(new Blob([new Uint8Array(bytes)], { type: 'image/png' }));
  const picture = fit(bitmap, bitmap, longest);
  bitmap.close();
  return picture;
}

export async function loadPicture(url: string): Promise<HTMLImageElement> {
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src: url });
  await image.decode().catch((cause: unknown) => {
    throw new Error('A picture of this mockup can’t be read. Choose its design again.', { cause });
  });
  return image;
}

/** The bytes of a drawn picture; null when the browser gives none. */
export async function bytesOf(
  canvas: HTMLCanvasElement,
  format: 'png' | 'jpg',
  quality = 0.92,
): Promise<Uint8Array | null> {
  const type = format === 'png' ? 'image/png' : 'image/jpeg';
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
  return file && new Uint8Array(await file.arrayBuffer());
}

/** Whether a picture has a background that reaches into all of its corners. */
export function hasGround(picture: HTMLCanvasElement): boolean {
  const context = picture.getContext('2d')!;
  const [right, bottom] = [picture.width - 1, picture.height - 1];
  const corners = [
    [0, 0],
    [right, 0],
    [0, bottom],
    [right, bottom],
  ] as const;
  return corners.every(([x, y]) => context.getImageData(x, y, 1, 1).data[3]! > 250);
}

const RING = 16;

/** The colour round a picture, for the page that it doesn't fill. */
export function edgeColour(canvas: HTMLCanvasElement): string {
  const context = paper(RING, RING);
  context.drawImage(canvas, 0, 0, RING, RING);
  const { data } = context.getImageData(0, 0, RING, RING);
  const sums = [0, 0, 0];
  let count = 0;
  for (let at = 0; at < RING * RING; at++) {
    const x = at % RING;
    const y = Math.floor(at / RING);
    if (x > 0 && y > 0 && x < RING - 1 && y < RING - 1) continue;
    count++;
    sums.forEach((sum, part) => (sums[part] = sum + data[4 * at + part]!));
  }
  return `#${sums
    .map((sum) =>
      Math.round(sum / count)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

/** A picture without what the mask hides: a byte for each pixel of a square that is stretched over it. */
export function cutOut(picture: HTMLCanvasElement, mask: Uint8Array, size: number): HTMLCanvasElement {
  const shape = paper(size, size);
  const pixels = shape.createImageData(size, size);
  mask.forEach((opacity, at) => (pixels.data[4 * at + 3] = opacity));
  shape.putImageData(pixels, 0, 0);
  const cut = paper(picture.width, picture.height);
  cut.drawImage(picture, 0, 0);
  cut.globalCompositeOperation = 'destination-in';
  cut.drawImage(shape.canvas, 0, 0, picture.width, picture.height);
  return cut.canvas;
}
