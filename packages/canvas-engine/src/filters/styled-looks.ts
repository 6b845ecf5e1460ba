import { type FabricImage, FabricImage as Picture, hasPixels, holding } from '../scene.ts';
import { type StyleId, STYLE_SIDE, styleById } from '../styles/looks.table.ts';
import type { PixelBuffer } from '../styles/pixels.ts';
import { filtering } from './filtering.ts';
import { comingCopy, type PictureSize, type PictureSource, sizeWithin, smallCopy } from './small-copies.ts';
import { Stylize, type StyledLook } from './stylize.ts';

/**
 * Turns the pixels into a style, in place or as new ones: at once, or elsewhere while people go on with their work. `asker`
 * is the picture that waits for it: of several styles that one waits for, only the last counts, the others get nothing.
 * Whoever has the time for it brings them in the size in which they are `shown`.
 */
export type StylePainter = (
  picture: PixelBuffer,
  style: StyleId,
  asker: object,
  shown: PictureSize,
) => PixelBuffer | Promise<PixelBuffer | null>;

let paint: StylePainter | undefined;

/** Says how this page works styles out; until then they don't show. */
export const setStylePainter = (painter: StylePainter): void => void (paint = painter);

/** The looks that were worked out last, by what they were made of. Undo, copies and page changes find them here. */
const looks = new Map<string, StyledLook | Promise<StyledLook | null>>();
const MOST_KEPT = 18;

type Filter = FabricImage['filters'][number];

/** Everything that a look depends on. */
function keyOf(picture: FabricImage, before: readonly Filter[], style: StyleId): string {
  const source = picture._originalElement as PictureSource;
  const file = source instanceof HTMLImageElement ? source.src : picture.cacheKey;
  const { spriteIndex } = picture as { spriteIndex?: number };
  return JSON.stringify([style, before.map((filter) => filter.toObject()), file, spriteIndex]);
}

/** What a style works on: the whole picture with the filters that come before, not see-through. */
function inputOf(copy: HTMLCanvasElement, before: Filter[]): PixelBuffer {
  const small = new Picture(copy);
  holding(filtering, { longestSide: Infinity }, () => small.applyFilters(before));
  const shown = small.getElement() as HTMLCanvasElement;
  const { data, width, height } = shown.getContext('2d')!.getImageData(0, 0, shown.width, shown.height);
  small.dispose();
  for (let i = 3; i < data.length; i += 4) data[i] = 255;
  return { data, width, height };
}

const wears = ({ filters }: FabricImage, style: StyleId): boolean =>
  filters.some((filter) => filter instanceof Stylize && filter.style === style);

function makeLook(
  picture: FabricImage,
  filter: Stylize,
  before: Filter[],
): StyledLook | Promise<StyledLook | null> | null {
  const style = styleById(filter.style);
  const source = picture._originalElement as PictureSource;
  // A picture gets its filters before its file: what would be painted then is plain black.
  if (!style || !paint || !hasPixels(source)) return null;
  const key = keyOf(picture, before, style.id);
  const known = looks.get(key);
  if (known) return known;
  const size = sizeWithin(source, style.work ?? STYLE_SIDE);
  const shown = sizeWithin(source, filtering.longestSide);
  const work = () => paint!(inputOf(smallCopy(source, size), before), style.id, picture, shown);
  // By the time that its file has been read, the picture may want another style.
  const painted = comingCopy(source, size)?.then(() => (wears(picture, style.id) ? work() : null)) ?? work();
  const finish = (pixels: PixelBuffer | null): StyledLook | null => {
    const look = pixels && { pixels, of: style.id, nearest: style.nearest };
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
      // A picture that has left its page meanwhile has no pixels any more.
      const isGone = !(picture._originalElement as PictureSource | undefined);
      if (!ready || isGone || !picture.filters.includes(filter) || filter.style !== ready.of) return;
      // An animated picture may be at a later frame by now: this stands until that one is ready.
      filter.look = ready;
      picture.applyFilters();
      picture.canvas?.requestRenderAll();
    });
  });
}
