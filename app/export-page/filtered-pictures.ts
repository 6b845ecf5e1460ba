import { FabricImage, filters, hook } from '@vantelle/canvas-engine/scene';

/** These change each colour by itself, so that a smaller picture shows the same. */
const COLOUR_FILTERS = [
  ...[filters.BlendColor, filters.Brightness, filters.ColorMatrix, filters.Contrast, filters.Gamma],
  ...[filters.Grayscale, filters.HueRotation, filters.Invert, filters.Saturation, filters.Vibrance],
];

type Filter = FabricImage['filters'][number] | undefined;

const changesColours = (filter: Filter): boolean =>
  !filter ||
  filter.isNeutralState() ||
  (filter instanceof filters.Composed
    ? filter.subFilters.every(changesColours)
    : COLOUR_FILTERS.some((kind) => filter instanceof kind));

/** Pictures whose filters wait until all of the page is there, and with it the size at which each picture is drawn. */
let waiting: Set<FabricImage> | undefined;

/** While those get their filters: how many pixels each page unit takes. */
let wanted: number | undefined;

hook(FabricImage.prototype, 'applyFilters', function (this: FabricImage, own, list?: Filter[]) {
  if (waiting && !list) waiting.add(this);
  else if (wanted && !list) filterFor(this, wanted, () => own.call(this, list));
  else own.call(this, list);
});

/** A copy of a picture's file with this share of its width and height. */
function smallCopy(source: HTMLImageElement, share: number): HTMLCanvasElement {
  const copy = document.createElement('canvas');
  copy.width = Math.ceil(source.naturalWidth * share);
  copy.height = Math.ceil(source.naturalHeight * share);
  const context = copy.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, copy.width, copy.height);
  return copy;
}

/** From here on, a smaller copy is worth its making. */
const MUCH_SMALLER = 0.7;

/**
 * Filters a picture that is drawn with so many pixels for each page unit, with no more pixels than that takes. It happens
 * within the picture's own step, so that whatever shows the picture again, as tiles do, finds it finished.
 */
function filterFor(picture: FabricImage, resolution: number, filter: () => void): void {
  const source = picture._originalElement as HTMLImageElement;
  const { x, y } = picture.getTotalObjectScaling();
  const share = resolution * Math.max(Math.abs(x), Math.abs(y));
  const isPhoto = source instanceof HTMLImageElement && source.naturalWidth > 0;
  if (!isPhoto || share > MUCH_SMALLER || !picture.filters.every(changesColours)) return filter();
  picture._element = picture._originalElement = smallCopy(source, share) as never;
  filter();
  picture._originalElement = source;
  const { width, height } = picture._element;
  Object.assign(picture, {
    _filterScalingX: width / source.naturalWidth,
    _filterScalingY: height / source.naturalHeight,
  });
}

/**
 * Builds a page that is drawn with so many pixels for each page unit. A photo from a camera has many times the pixels that
 * show on a card, and filtering all of them takes seconds and hundreds of megabytes for each photo.
 */
export async function withFilters<Result>(resolution: number, build: () => Promise<Result>): Promise<Result> {
  const pictures = (waiting = new Set<FabricImage>());
  try {
    return await build();
  } finally {
    waiting = undefined;
    wanted = resolution;
    try {
      for (const picture of pictures) picture.applyFilters();
    } finally {
      wanted = undefined;
    }
  }
}
