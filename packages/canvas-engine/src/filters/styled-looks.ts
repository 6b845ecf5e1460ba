import { type FabricImage, FabricImage as Picture, holding } from '../scene.ts';
import { type StyleId, STYLE_SIDE, styleById } from '../styles/looks.table.ts';
import type { PixelBuffer } from '../styles/pixels.ts';
import { filtering } from './filtering.ts';
import { Stylize, type StyledLook } from './stylize.ts';

/**
 * Turns the pixels into a style, in place or as new ones: at once, or elsewhere while people go on with their work. `asker`
 * is the picture that waits for it: of several styles that one waits for, only the last counts, the others get nothing.
 */
export type StylePainter = (
  picture: PixelBuffer,
  style: StyleId,
  asker: object,
) => PixelBuffer | Promise<PixelBuffer | null>;

let paint: StylePainter | undefined;

/** Says how this page works styles out; until then they don't show. */
export const setStylePainter = (painter: StylePainter): void => void (paint = painter);

/** The looks that were worked out last, by what they were made of. Undo, copies and page changes find them here. */
const looks = new Map<string, StyledLook | Promise<StyledLook | null>>();
const MOST_KEPT = 24;

type Filter = FabricImage['filters'][number];
type Source = HTMLImageElement | HTMLCanvasElement;

/** Everything that a look depends on. */
function keyOf(picture: FabricImage, before: readonly Filter[], style: StyleId): string {
  const source = picture._originalElement as Source;
  const file = source instanceof HTMLImageElement ? source.src : picture.cacheKey;
  return JSON.stringify([style, before.map((filter) => filter.toObject()), file]);
}

/** What a style works on: the whole picture with the filters that come before, not see-through. */
function inputOf(picture: FabricImage, before: Filter[], side: number): PixelBuffer {
  const source = picture._originalElement as HTMLImageElement;
  const [fullWidth, fullHeight] = [
    source.naturalWidth || source.width,
    source.naturalHeight || source.height,
  ];
  const share = Math.min(1, side / Math.max(fullWidth, fullHeight));
  const copy = document.createElement('canvas');
  copy.width = Math.max(1, Math.round(fullWidth * share));
  copy.height = Math.max(1, Math.round(fullHeight * share));
  const context = copy.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, copy.width, copy.height);
  const small = new Picture(copy);
  holding(filtering, { longestSide: Infinity }, () => small.applyFilters(before));
  const shown = small.getElement() as HTMLCanvasElement;
  const { data, width, height } = shown.getContext('2d')!.getImageData(0, 0, shown.width, shown.height);
  small.dispose();
  for (let i = 3; i < data.length; i += 4) data[i] = 255;
  return { data, width, height };
}

function lookOf({ data, width, height }: PixelBuffer, of: StyleId, nearest?: boolean): StyledLook {
  const canvas = new OffscreenCanvas(width, height);
  canvas
    .getContext('2d')!
    .putImageData(new ImageData(data as Uint8ClampedArray<ArrayBuffer>, width, height), 0, 0);
  return { of, canvas, nearest };
}

function makeLook(
  picture: FabricImage,
  filter: Stylize,
  before: Filter[],
): StyledLook | Promise<StyledLook | null> | null {
  const style = styleById(filter.style);
  if (!style || !paint) return null;
  const key = keyOf(picture, before, style.id);
  const known = looks.get(key);
  if (known) return known;
  const painted = paint(inputOf(picture, before, style.work ?? STYLE_SIDE), style.id, picture);
  const finish = (pixels: PixelBuffer | null): StyledLook | null => {
    const look = pixels && lookOf(pixels, style.id, style.nearest);
    if (look) looks.set(key, look);
    else looks.delete(key);
    return look;
  };
  const look = painted instanceof Promise ? painted.then(finish, () => finish(null)) : finish(painted)!;
  if (look instanceof Promise) looks.set(key, look);
  if (looks.size > MOST_KEPT) looks.delete(looks.keys().next().value!);
  return look;
}

/** Gives the styles in a picture's filters their looks. One that takes its time shows on the picture when it is ready. */
export function prepareLooks(picture: FabricImage, list: readonly Filter[]): void {
  list.forEach((filter, index) => {
    if (!(filter instanceof Stylize)) return;
    const look = makeLook(picture, filter, list.slice(0, index));
    // What it looked like with other settings stands until then.
    if (filter.look?.of !== filter.style) filter.look = undefined;
    if (!(look instanceof Promise)) return void (filter.look = look ?? undefined);
    void look.then((ready) => {
      if (!ready || !picture.filters.includes(filter) || filter.style !== ready.of) return;
      picture.applyFilters();
      picture.canvas?.requestRenderAll();
    });
  });
}
