import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import { type TBBox, util } from '@vantelle/canvas-engine/scene';
import { type Seen, seenText } from '../seen-pictures.ts';
import { matrixIn, referenced, whileInPage } from '../vector/drawing.ts';
import { moved, type Opening, openingBox, rimOf, type Sight, sightPicture } from './openings.ts';
import { isDrawing } from './picture-files.ts';
import { grown, sheetAround } from './sheet.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** A blur ends this many deviations away. */
const BLUR_END = 3;

/** Sums of lengths are rounded. */
const TINY = 1e-6;

/** How far a shape may reach into the next tile of its picture before that counts: its edges are rounded. */
const TOUCH = 0.005;

/** Where an element shows its picture. */
interface ImageSight extends Sight {
  image: SVGImageElement;
  /** Whether the picture repeats itself there. */
  isTile?: boolean;
}

const numbersOf = (element: Element): TBBox => {
  const [left = 0, top = 0, width = 0, height = 0] = ['x', 'y', 'width', 'height'].map(
    (name) => parseFloat(element.getAttribute(name) ?? '') || 0,
  );
  return { left, top, width, height };
};

const boxOf = ({ x, y, width, height }: DOMRect): TBBox => ({ left: x, top: y, width, height });

/** The way from within an element to the units round it. A cropped picture is a drawing within the drawing. */
function wayOut(element: Element): DOMMatrix {
  if (element.localName !== 'svg') return matrixIn((element as SVGGraphicsElement).transform);
  const place = numbersOf(element);
  const view = (element as SVGSVGElement).viewBox.baseVal;
  return new DOMMatrix()
    .translate(place.left, place.top)
    .scale(place.width / view.width, place.height / view.height)
    .translate(-view.x, -view.y);
}

const canGoBack = ({ a, b, c, d }: DOMMatrix): boolean => Math.abs(a * d - b * c) > 1e-12;

/** Copies of shapes, which the browser measures in the page: all of a drawing would take long. */
export class Ruler {
  readonly drawing = document.createElementNS(SVG, 'svg');

  constructor(root: SVGSVGElement) {
    this.drawing.setAttribute('xml:space', root.getAttribute('xml:space') ?? 'default');
  }

  take(...shapes: Element[]): SVGGraphicsElement {
    const copies = document.createElementNS(SVG, 'g');
    copies.append(...shapes.map((shape) => shape.cloneNode(true)));
    this.drawing.append(copies);
    return copies;
  }
}

const wholeOf = (image: SVGImageElement): TBBox => ({ ...numbersOf(image), left: 0, top: 0 });

const originOf = (image: SVGImageElement): DOMMatrix => {
  const { left, top } = numbersOf(image);
  return new DOMMatrix().translate(left, top);
};

const FILTERED = '[filter], [style*="filter:"]';

/** How far what a filter does to one place can reach, in the units within the element that wears it. */
function filterReach(root: SVGSVGElement, element: Element): number {
  const filter = referenced(root, element.getAttribute('filter') || (element as SVGElement).style.filter);
  const numbers = (name: string): number[] =>
    [...(filter?.querySelectorAll(`[${name}]`) ?? [])].flatMap((step) =>
      step
        .getAttribute(name)!
        .split(/[\s,]+/)
        .map((text) => Math.abs(parseFloat(text)) || 0),
    );
  const blurs = numbers('stdDeviation').map((deviation) => BLUR_END * deviation);
  return [...blurs, ...numbers('dx'), ...numbers('dy'), ...numbers('radius')].reduce(
    (sum, length) => sum + length,
    0,
  );
}

/** What crops, masks and the sheet leave of a box that lies so in an element; undefined where that can't be said. */
export function sightThrough(
  root: SVGSVGElement,
  start: Element,
  place: { box: TBBox; way: DOMMatrix },
  sheet: TBBox,
  ruler: Ruler,
): Sight | undefined {
  let { box, way } = place;
  const masks: Opening[][] = [];
  // The shadow of what lies beside the sheet may fall onto it.
  let thrown = 0;
  for (let element = start; element !== root; element = element.parentElement!) {
    if (!canGoBack(way)) return undefined;
    if (element.localName === 'svg')
      box = overlap(box, moved(boxOf((element as SVGSVGElement).viewBox.baseVal), way.inverse()));
    const mask = referenced(root, element.getAttribute('clip-path') ?? '');
    if (mask) masks.push([{ shapes: ruler.take(...mask.children), toPicture: way.inverse() }]);
    const out = wayOut(element);
    if (element.matches(FILTERED)) thrown += filterReach(root, element);
    thrown *= Math.max(Math.hypot(out.a, out.b), Math.hypot(out.c, out.d));
    way = out.multiply(way);
  }
  if (!canGoBack(way)) return undefined;
  return { masks, box: overlap(box, moved(grown(sheet, thrown), way.inverse())) };
}

function sightOf(
  root: SVGSVGElement,
  image: SVGImageElement,
  sheet: TBBox,
  ruler: Ruler,
): ImageSight | undefined {
  const sight = sightThrough(root, image, { box: wholeOf(image), way: originOf(image) }, sheet, ruler);
  return sight && { image, ...sight };
}

/** The same for a picture that shapes are filled with; undefined where it is drawn along an outline. */
function tileSightOf(root: SVGSVGElement, image: SVGImageElement, ruler: Ruler): ImageSight | undefined {
  const pattern = image.closest('pattern')!;
  const isPaint = (paint: string): boolean => paint.replaceAll('"', '').startsWith(`url(#${pattern.id})`);
  const named = root.querySelectorAll<SVGGraphicsElement>(`[style*="#${CSS.escape(pattern.id)}"]`);
  const painted = [...named].filter(({ style }) => isPaint(style.fill) || isPaint(style.stroke));
  const isOutlined = painted.some(({ style }) => isPaint(style.stroke));
  const isPlain = pattern.getAttribute('patternUnits') === 'userSpaceOnUse' && !isOutlined;
  const way = matrixIn(pattern.patternTransform).multiply(originOf(image));
  if (!painted.length || !isPlain || !canGoBack(way)) return undefined;
  const shapes = new Set(painted.map((element) => element.closest('text') ?? element));
  const openings = [...shapes].map((shape) => ({
    shapes: ruler.take(shape).firstElementChild as SVGGraphicsElement,
    toPicture: way.inverse(),
  }));
  return { image, box: wholeOf(image), masks: [openings], isTile: true };
}

/** Openings over a picture that repeats itself, as they lie over one tile; undefined where they reach over several. */
function inOneTile(openings: readonly Opening[], { width, height }: TBBox): Opening[] | undefined {
  const lying = openings.map((opening) => {
    const box = openingBox(opening);
    const tileAt = (x: number, y: number) => [Math.floor(x / width), Math.floor(y / height)] as const;
    const across = TOUCH * width;
    const down = TOUCH * height;
    const first = tileAt(box.left + across, box.top + down);
    const last = tileAt(box.left + box.width - across, box.top + box.height - down);
    if (first.join() !== last.join()) return undefined;
    const back = new DOMMatrix().translate(-first[0] * width, -first[1] * height);
    return { ...opening, toPicture: back.multiply(opening.toPicture) };
  });
  return lying.includes(undefined) ? undefined : (lying as Opening[]);
}

const boxRound = (boxes: readonly TBBox[]): TBBox =>
  util.makeBoundingBoxFromPoints(
    boxes.flatMap(({ left, top, width, height }) => [
      { x: left, y: top },
      { x: left + width, y: top + height },
    ]),
  );

/** What these masks leave of a box. */
export const throughMasks = ({ box, masks }: Sight): TBBox =>
  masks.reduce((rest, each) => overlap(rest, boxRound(each.map(openingBox))), box);

/** The box of a picture that shows in one place, without what its masks hide; without a size where nothing shows. */
function shownAt({ image, box, masks, isTile }: ImageSight): ImageSight {
  const openings = isTile
    ? [inOneTile(masks[0]!, wholeOf(image)) ?? []].filter(({ length }) => length)
    : masks;
  return { image, box: throughMasks({ box, masks: openings }), masks: openings };
}

/** Whole pixels, and an even number of them: photos store colours two by two. */
function evenBox({ left, top, width, height }: TBBox): TBBox {
  const even = (length: number): number => 2 * Math.floor(length / 2);
  const x = even(left);
  const y = even(top);
  return { left: x, top: y, width: -even(-left - width) - x, height: -even(-top - height) - y };
}

const covers = (outer: TBBox, inner: TBBox): boolean => {
  const { width, height } = overlap(outer, inner);
  return width > inner.width - TINY && height > inner.height - TINY;
};

/** What a file needs of a picture that shows in these places. */
function seenIn(sights: readonly ImageSight[]): Seen {
  const whole = wholeOf(sights[0]!.image);
  const shown = boxRound(sights.map(({ box }) => box));
  const rim = rimOf(shown);
  const part = overlap(whole, evenBox(grown(shown, rim)));
  const isOpen = sights.some(({ box, masks }) => !masks.length && covers(box, shown));
  return { ...part, of: whole, mask: isOpen ? undefined : sightPicture(sights, part, rim) };
}

/** From so many copies on, a picture is in the file no finer than it is printed: some programs read it for each of them. */
const MANY = 4;

/** Dots to each of print that photos have, and what share of its own a smaller copy may have to be worth its making. */
const FINER = 4 / 3;
const MUCH_SMALLER = 0.7;

/** The way from an element's units to those of the page. */
export function wayToPage(root: SVGSVGElement, start: Element): DOMMatrix {
  let way = new DOMMatrix();
  for (let element = start; element !== root; element = element.parentElement!)
    way = wayOut(element).multiply(way);
  return way;
}

/** How many times as large an element's units are on the page. */
function sizeOnPage(root: SVGSVGElement, image: Element): number {
  const { a, b, c, d } = wayToPage(root, image);
  return Math.max(Math.hypot(a, b), Math.hypot(c, d));
}

/** The share of its pixels that a picture needs in print, where a page unit has so many dots. */
function neededShare(root: SVGSVGElement, sights: readonly ImageSight[], dots: number): number {
  // How large a shape shows the photo that it is filled with isn't told by the photo's own place.
  const isFill = sights.some(({ image }) => image.closest('pattern'));
  if (sights.length < MANY || isFill) return 1;
  const largest = Math.max(...sights.map(({ image }) => sizeOnPage(root, image)));
  const share = FINER * dots * largest;
  return share < MUCH_SMALLER ? share : 1;
}

/** Says of elements that show the same picture which part of it they need, and how fine: it is in the file once. */
function markAll(sights: readonly ImageSight[], share: number): void {
  const { mask, ...seen } = seenIn(sights);
  if (!mask && covers(seen, seen.of) && share === 1) return;
  for (const { image } of sights) {
    image.dataset.seen = seenText(seen);
    if (share < 1) {
      image.dataset.share = share.toPrecision(3);
      // Its copy has whole pixels, and so not quite the same proportions.
      image.setAttribute('preserveAspectRatio', 'none');
    }
    if (mask) image.dataset.mask = mask;
  }
}

/** What the sheet of a whole drawing can show. */
export const sheetOf = (root: SVGSVGElement): TBBox =>
  sheetAround(boxOf(root.viewBox.baseVal), {
    width: root.getAttribute('width')!,
    height: root.getAttribute('height')!,
    fill: root.getAttribute('preserveAspectRatio')?.endsWith('slice'),
  });

const isPhoto = (image: SVGImageElement): boolean =>
  // One whose file is gone has no size, and hides nothing.
  wholeOf(image).width > 0 &&
  // What was drawn for this page is no larger than it must be, and says how it is stretched.
  !image.hasAttribute('preserveAspectRatio') &&
  !isDrawing(image.getAttribute('xlink:href') ?? '') &&
  !image.closest('defs, mask, clipPath, filter');

/**
 * Says of each photo which part of it a file needs: what was cropped away must not travel inside. `withTiles` is for
 * drawings whose photos in shapes stay as they are. For print, a page unit has so many `dots`.
 */
export function markSeenParts(root: SVGSVGElement, withTiles: boolean, dots = Infinity): void {
  const photos = [...root.querySelectorAll('image')].filter(isPhoto);
  if (!photos.length) return;
  const ruler = new Ruler(root);
  const sheet = sheetOf(root);
  const sights = photos.flatMap((image) => {
    if (!image.closest('pattern')) return sightOf(root, image, sheet, ruler) ?? [];
    return (withTiles && tileSightOf(root, image, ruler)) || [];
  });
  const markThem = (): void => {
    const places = sights.map(shownAt);
    const isSeen = ({ box }: ImageSight): boolean => box.width > 0 && box.height > 0;
    for (const { image } of places.filter((place) => !isSeen(place))) image.remove();
    const nameOf = ({ image }: ImageSight): string => {
      const { width, height } = wholeOf(image);
      return [width, height, image.getAttribute('xlink:href')].join(' ');
    };
    for (const same of Map.groupBy(places.filter(isSeen), nameOf).values())
      markAll(same, neededShare(root, same, dots));
  };
  if (ruler.drawing.hasChildNodes()) whileInPage(ruler.drawing, markThem);
  else markThem();
}
