import { PICTURE_PIXELS } from '@vantelle/design-format/limits';

export type PictureSource = HTMLImageElement | HTMLCanvasElement;

export interface PictureSize {
  width: number;
  height: number;
}

/** Reads a picture's file in a smaller size, elsewhere, while people go on with their work; nothing when it can't. */
export type PictureReader = (file: HTMLImageElement, size: PictureSize) => Promise<ImageData | null>;

let read: PictureReader | undefined;

/** Says how this page reads large pictures; without it, it waits for each. */
export const setPictureReader = (reader: PictureReader | undefined): void => void (read = reader);

export const pictureSize = (source: PictureSource): PictureSize => ({
  width: (source as HTMLImageElement).naturalWidth || source.width,
  height: (source as HTMLImageElement).naturalHeight || source.height,
});

/** A picture's size once its longer side is no longer than this. */
export function sizeWithin(source: PictureSource, longestSide: number): PictureSize {
  const { width, height } = pictureSize(source);
  const share = Math.min(1, longestSide / Math.max(width, height));
  return { width: Math.max(1, Math.round(width * share)), height: Math.max(1, Math.round(height * share)) };
}

interface Copy {
  of: PictureSource;
  size: PictureSize;
  canvas?: HTMLCanvasElement;
  coming?: Promise<void>;
}

/** The copies that were used last, the latest first, and those that are on their way. Undo and the next look find them here. */
const kept: Copy[] = [];
const MOST_KEPT = 6;

function entryFor(source: PictureSource, { width, height }: PictureSize): Copy {
  const at = kept.findIndex(
    ({ of, size }) => of === source && size.width === width && size.height === height,
  );
  const copy = at < 0 ? { of: source, size: { width, height } } : kept.splice(at, 1)[0]!;
  kept.unshift(copy);
  const there = kept.filter(({ canvas }) => canvas);
  for (const old of there.slice(MOST_KEPT)) kept.splice(kept.indexOf(old), 1);
  return copy;
}

const copies = new WeakSet<object>();

/** Whether this is such a copy: its pixels stay as they are, as those of a picture's file do. */
export const isSmallCopy = (source: object): boolean => copies.has(source);

function canvasWith(
  { width, height }: PictureSize,
  paint: (context: CanvasRenderingContext2D) => void,
): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  paint(canvas.getContext('2d', { willReadFrequently: true })!);
  copies.add(canvas);
  return canvas;
}

/**
 * A browser makes a file smaller in another way than its pixels. Styles would find other shapes in it, so it's drawn whole
 * before: then a copy is the same wherever it is made.
 */
function drawn(source: PictureSource, size: PictureSize): HTMLCanvasElement {
  const whole = pictureSize(source);
  const isFile = source instanceof HTMLImageElement && whole.width > size.width;
  const isDrawnWhole = isFile && whole.width * whole.height <= PICTURE_PIXELS.drawnWhole;
  const pixels = isDrawnWhole ? canvasWith(whole, (context) => context.drawImage(source, 0, 0)) : source;
  return canvasWith(size, (context) => {
    context.imageSmoothingQuality = 'high';
    context.drawImage(pixels, 0, 0, size.width, size.height);
  });
}

/** A copy of a picture in this size, whose pixels are quickly read. They aren't to be changed. */
export function smallCopy(source: PictureSource, size: PictureSize): HTMLCanvasElement {
  const copy = entryFor(source, size);
  return (copy.canvas ??= drawn(source, size));
}

/** Has that copy made elsewhere; nothing to wait for where it is there or quickly made. */
export function comingCopy(source: PictureSource, size: PictureSize): Promise<void> | undefined {
  const isLarge = source instanceof HTMLImageElement && source.naturalWidth > size.width;
  const copy = read && isLarge ? entryFor(source, size) : undefined;
  if (!copy || copy.canvas) return undefined;
  return (copy.coming ??= read!(source as HTMLImageElement, size).then((pixels) => {
    copy.canvas ??= pixels
      ? canvasWith(size, (context) => context.putImageData(pixels, 0, 0))
      : drawn(source, size);
  }));
}
