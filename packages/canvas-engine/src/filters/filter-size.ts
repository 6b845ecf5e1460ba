import { type FabricImage, FabricImage as Picture, holding, hook } from '../scene.ts';
import { filtering } from './filtering.ts';
import { comingCopy, pictureSize, type PictureSource, sizeWithin, smallCopy } from './small-copies.ts';
import { prepareLooks } from './styled-looks.ts';

type Filter = FabricImage['filters'][number];

/** What filters measure in pixels of the file. */
const IN_PIXELS: Readonly<Record<string, string>> = {
  ImageStroke: 'strokeWidth',
  Noise: 'noise',
  Pixelate: 'blocksize',
};

/** Lets go of the canvas with the filtered pixels, and of what the graphics card keeps, when another size comes. */
function expect(picture: FabricImage, source: PictureSource): void {
  const filtered = picture._filteredEl as HTMLCanvasElement | undefined;
  const { width, height } = pictureSize(source);
  if (filtered?.width === width && filtered.height === height) return;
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

const sizeOnPage = (source: PictureSource) => sizeWithin(source, filtering.longestSide);

/** Has the copy made elsewhere that a picture is filtered from; nothing to wait for where it is there. */
export function copyToFilter({ _originalElement: source }: FabricImage): Promise<void> | undefined {
  return comingCopy(source as PictureSource, sizeOnPage(source as PictureSource));
}

/** Filters a picture from the smaller copy that this page wants. */
function filterSmall(picture: FabricImage, source: PictureSource, list: Filter[]): void {
  prepareLooks(picture, list);
  const copy = smallCopy(source, sizeOnPage(source));
  const full = pictureSize(source);
  isSized = true;
  try {
    picture._originalElement = copy as never;
    expect(picture, copy);
    measured(list, copy.width / full.width, () => picture.applyFilters(list));
  } finally {
    isSized = false;
    picture._originalElement = source as never;
  }
  const shown = picture._element as HTMLCanvasElement;
  if (shown === copy) Object.assign(picture, { _element: source, _filterScalingX: 1, _filterScalingY: 1 });
  else
    Object.assign(picture, {
      _filterScalingX: shown.width / full.width,
      _filterScalingY: shown.height / full.height,
    });
}

/** Lets pictures be filtered no larger than the page wants. */
export function limitFilterSize(): void {
  hook(Picture.prototype, 'applyFilters', function (this: FabricImage, own, list?: Filter[]) {
    const source = this._originalElement as unknown;
    const isPicture = source instanceof HTMLImageElement || source instanceof HTMLCanvasElement;
    if (isSized || !isPicture) return void own.call(this, list);
    const filters = (list ?? this.filters).filter(Boolean);
    if (filters.length && sizeOnPage(source).width < pictureSize(source).width)
      return filterSmall(this, source, filters);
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
