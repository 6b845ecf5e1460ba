import { type FabricImage, FabricImage as Picture, holding, hook } from '../scene.ts';
import { filtering } from './filtering.ts';
import { steady } from './read-once.ts';
import { prepareLooks } from './styled-looks.ts';

type Filter = FabricImage['filters'][number];
type Source = HTMLImageElement | HTMLCanvasElement;

/** What filters measure in pixels of the file. */
const IN_PIXELS: Readonly<Record<string, string>> = {
  ImageStroke: 'strokeWidth',
  Noise: 'noise',
  Pixelate: 'blocksize',
};

const widthOf = (source: Source): number => (source as HTMLImageElement).naturalWidth || source.width;
const heightOf = (source: Source): number => (source as HTMLImageElement).naturalHeight || source.height;

/** The smaller copy that a picture was filtered from last. */
const copies = new WeakMap<FabricImage, { of: Source; canvas: HTMLCanvasElement }>();

function copyOf(picture: FabricImage, share: number): HTMLCanvasElement {
  const source = picture._originalElement as Source;
  const width = Math.ceil(widthOf(source) * share);
  const height = Math.ceil(heightOf(source) * share);
  const last = copies.get(picture);
  if (last?.of === source && last.canvas.width === width && last.canvas.height === height) return last.canvas;
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, width, height);
  copies.set(picture, { of: source, canvas });
  steady.add(canvas);
  return canvas;
}

/** Lets go of the canvas with the filtered pixels, and of what the graphics card keeps, when another size comes. */
function expect(picture: FabricImage, source: Source): void {
  const filtered = picture._filteredEl as HTMLCanvasElement | undefined;
  if (filtered && filtered.width === widthOf(source) && filtered.height === heightOf(source)) return;
  picture._element = source as never;
  picture._filteredEl = undefined;
  Object.assign(picture, { _filterScalingX: 1, _filterScalingY: 1 });
  picture.removeTexture(picture.cacheKey);
}

let isSized = false;

const measured = (list: readonly Filter[], share: number, work: () => void): void =>
  list.reduce((next, filter) => {
    const key = IN_PIXELS[filter?.type ?? ''];
    const value = key && Number(filter[key as keyof Filter]);
    return key && value ? () => holding(filter, { [key]: value * share }, next) : next;
  }, work)();

/** Filters a picture from a smaller copy, with this share of its width and height. */
export function filterAtShare(picture: FabricImage, share: number, list: Filter[] = picture.filters): void {
  const source = picture._originalElement as Source;
  prepareLooks(picture, list);
  const copy = copyOf(picture, share);
  isSized = true;
  try {
    picture._originalElement = copy as never;
    expect(picture, copy);
    measured(list, share, () => picture.applyFilters(list));
  } finally {
    isSized = false;
    picture._originalElement = source as never;
  }
  const shown = picture._element as unknown as HTMLCanvasElement;
  if (shown === copy) Object.assign(picture, { _element: source, _filterScalingX: 1, _filterScalingY: 1 });
  else
    Object.assign(picture, {
      _filterScalingX: shown.width / widthOf(source),
      _filterScalingY: shown.height / heightOf(source),
    });
}

/** Lets pictures be filtered no larger than the page wants. */
export function limitFilterSize(): void {
  hook(Picture.prototype, 'applyFilters', function (this: FabricImage, own, list?: Filter[]) {
    const source = this._originalElement as unknown;
    const isPicture = source instanceof HTMLImageElement || source instanceof HTMLCanvasElement;
    if (isSized || !isPicture) return void own.call(this, list);
    const filters = (list ?? this.filters).filter(Boolean);
    const share = filtering.longestSide / Math.max(widthOf(source), heightOf(source));
    if (share < 1 && filters.length) return filterAtShare(this, share, filters);
    prepareLooks(this, filters);
    if (this._filteredEl) expect(this, source);
    own.call(this, list);
  });
}

/** A canvas that is drawn smaller loses pixels, which shows as noise; a file's own picture doesn't. */
export function shrinkSmoothly(): void {
  hook(
    Picture.prototype,
    '_renderFill',
    function (this: FabricImage, own, context: CanvasRenderingContext2D) {
      if (this._filteredEl) context.imageSmoothingQuality = 'medium';
      own.call(this, context);
    },
  );
}
