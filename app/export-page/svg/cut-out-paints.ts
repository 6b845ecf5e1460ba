import { overlap } from '@vantelle/canvas-engine/lib/boxes';
import type { TBBox } from '@vantelle/canvas-engine/scene';
import { svgUrl } from '@vantelle/design-format';
import { spreadText } from '../spread-tiles.ts';
import { matrixIn, matrixTo, scaleOf, whileInPage } from '../vector/drawing.ts';
import { moved, OVERHANG, rimOf, sightPicture } from './openings.ts';
import { isDrawing } from './picture-files.ts';
import { edgeAround } from './print-masks.ts';

const SVG = 'http://www.w3.org/2000/svg';
const XLINK = 'http://www.w3.org/1999/xlink';

const PROPERTIES = ['fill', 'stroke'] as const;
type Property = (typeof PROPERTIES)[number];

/** What an element is painted with where nothing says so. */
const USUAL = { fill: 'black', stroke: 'none' } as const;

/** Pictures have this many times the dots of print, as other photos do. */
const FINER = 4 / 3;

/** Larger ones take long and bring the browser down. A sign that needs more is looked at from further away. */
const MOST_DOTS = { one: 24e6, all: 72e6 };

const length = (element: Element, name: string): number => parseFloat(element.getAttribute(name) ?? '') || 0;

/** What shapes are painted with other than colours: patterns that repeat a tile, and gradients that fade. */
type Paints = ReadonlyMap<string, SVGPatternElement | SVGGradientElement>;

const fades = (gradient: Element): boolean =>
  [...gradient.querySelectorAll<SVGStopElement>('stop')].some(
    ({ style }) => Number(style.stopOpacity || 1) < 1,
  );

function paintsIn(root: SVGSVGElement): Paints {
  const patterns = [...root.querySelectorAll('pattern[patternUnits=userSpaceOnUse]')];
  const gradients = [...root.querySelectorAll('[gradientUnits=userSpaceOnUse]')].filter(fades);
  return new Map([...patterns, ...gradients].map((paint) => [paint.id, paint as SVGPatternElement]));
}

/**
 * What an element is painted with there, if that has to be cut out. Fading colours only have to in letters and outlines:
 * some programs lay white below them.
 */
function paintOf(element: Element, property: Property, paint: string, paints: Paints): Element | undefined {
  const found = paints.get(/#([\w-]+)/.exec(paint)?.[1] ?? '');
  return found?.localName === 'pattern' || property === 'stroke' || element.closest('text')
    ? found
    : undefined;
}

/** Shapes, and texts as a whole, whose paint has to be cut out. What a filter holds is printed as a bitmap anyway. */
function painted(root: SVGSVGElement, paints: Paints): Set<SVGGraphicsElement> {
  const found = [...root.querySelectorAll<SVGGraphicsElement>('[style*="url("]')].filter(
    (element) =>
      PROPERTIES.some((property) => paintOf(element, property, element.style[property], paints)) &&
      !element.closest('defs, mask, clipPath, [style*="filter:"]'),
  );
  return new Set(found.map((element) => element.closest('text') ?? element));
}

/** An element and the parts of it that have paints of their own. */
const partsOf = (element: SVGElement): SVGElement[] => [
  element,
  ...element.querySelectorAll<SVGElement>('[style]'),
];

/** The paints of a property among an element's parts, each once. */
const paintsOf = (element: SVGElement, property: Property): Set<string> =>
  new Set(partsOf(element).map(({ style }) => style[property]));

/** A copy that shows only what is painted so, each paint as `change` has it. */
function copyWith(
  element: SVGGraphicsElement,
  property: Property,
  change: (paint: string) => string,
): SVGGraphicsElement {
  const copy = element.cloneNode(true) as SVGGraphicsElement;
  const other = property === 'fill' ? 'stroke' : 'fill';
  copy.style[property] ||= USUAL[property];
  for (const { style } of partsOf(copy)) {
    if (style[property]) style[property] = change(style[property]);
    style[other] = 'none';
  }
  for (const name of ['opacity', 'mix-blend-mode']) copy.style.removeProperty(name);
  return copy;
}

/** The picture that a pattern repeats: its own, or a drawing of what it holds. */
function tileAddress(pattern: SVGPatternElement): string {
  const [picture, ...more] = pattern.children;
  const address = picture?.localName === 'image' && !more.length && picture.getAttribute('xlink:href');
  if (address) return address;
  const width = length(pattern, 'width');
  const height = length(pattern, 'height');
  const drawing = document.createElementNS(SVG, 'svg');
  const view = { width, height, viewBox: `0 0 ${width} ${height}` };
  for (const [name, value] of Object.entries(view)) drawing.setAttribute(name, `${value}`);
  drawing.append(...[...pattern.children].map((part) => part.cloneNode(true)));
  return svgUrl(new XMLSerializer().serializeToString(drawing));
}

/** Where an element may paint, in its own units. */
function reachOf(element: SVGGraphicsElement, property: Property): DOMRect {
  const { x, y, width, height } = element.getBBox();
  const sizes = partsOf(element).map(
    ({ style }) =>
      (property === 'stroke' ? 2 * (parseFloat(style.strokeWidth) || 0) : 0) +
      OVERHANG * (parseFloat(style.fontSize) || 0),
  );
  const reach = Math.max(...sizes);
  return new DOMRect(x - reach, y - reach, width + 2 * reach, height + 2 * reach);
}

const boxIn = ({ x, y, width, height }: DOMRect, matrix: DOMMatrix): TBBox =>
  moved({ left: x, top: y, width, height }, matrix);

/** A box full of a pattern's tiles, whose picture is made when it is known how many dots it may have. */
interface Ground {
  image: SVGElement;
  box: DOMRect;
  pattern: SVGPatternElement;
  address: string;
  /** Dots for each of the element's units. */
  dots: number;
}

const areaOf = ({ box, dots }: Ground): number => box.width * box.height * dots ** 2;

/** Says what picture a ground shows, with a share of the dots that it asks for. */
function paintGround({ image, box, pattern, address, dots }: Ground, share: number): void {
  const own = matrixIn(pattern.patternTransform);
  const width = length(pattern, 'width');
  const height = length(pattern, 'height');
  const fine = Math.min(share * dots * scaleOf(own), Math.sqrt(MOST_DOTS.one / (width * height)));
  const inPixels = (side: number, scale: number): number => Math.max(1, Math.round(side * scale));
  const tile = { width: inPixels(width, fine), height: inPixels(height, fine) };
  const density = fine / scaleOf(own);
  const size = { width: inPixels(box.width, density), height: inPixels(box.height, density) };
  const place = new DOMMatrix()
    .scale(size.width / box.width, size.height / box.height)
    .translate(-box.x, -box.y)
    .multiply(own)
    .scale(width / tile.width, height / tile.height);
  image.setAttributeNS(XLINK, 'xlink:href', address);
  image.dataset.spread = spreadText({ ...size, tile, place });
}

const placeIn = (name: string, { x, y, width, height }: DOMRect): SVGElement => {
  const element = document.createElementNS(SVG, name) as SVGElement;
  for (const [key, value] of Object.entries({ x, y, width, height })) element.setAttribute(key, `${value}`);
  return element;
};

/** A drawing whose shapes and letters take their paint from grounds below them. */
class CutOuts {
  readonly #root: SVGSVGElement;
  readonly #paints: Paints;
  readonly #dots: number;
  readonly #grounds: Ground[] = [];
  #masks = 0;

  constructor(root: SVGSVGElement, paints: Paints, dots: number) {
    this.#root = root;
    this.#paints = paints;
    this.#dots = dots;
  }

  /** The part of the view that an element may paint on, in its own units. */
  #boxOf(element: SVGGraphicsElement, property: Property): DOMRect {
    const page = DOMRect.fromRect(this.#root.viewBox.baseVal);
    const view = boxIn(page, matrixTo(this.#root, element).inverse());
    const { left, top, width, height } = overlap(reachOf(element, property), view);
    return new DOMRect(left, top, width, height);
  }

  /** A picture full of a pattern's tiles. Of a photo, only what is `filled` with it is in the picture. */
  #tiles(
    element: SVGGraphicsElement,
    pattern: SVGPatternElement,
    box: DOMRect,
    isFilled: boolean,
  ): SVGElement {
    const image = placeIn('image', box);
    image.setAttribute('preserveAspectRatio', 'none');
    const address = tileAddress(pattern);
    // A photo has no more dots than it comes with.
    const most = isDrawing(address) ? Infinity : 1 / scaleOf(matrixIn(pattern.patternTransform));
    const dots = Math.min(most, FINER * this.#dots * scaleOf(matrixTo(this.#root, element)));
    this.#grounds.push({ image, box, pattern, address, dots });
    if (!isFilled || isDrawing(address)) return image;
    const toPicture = new DOMMatrix().scale(dots).translate(-box.x, -box.y);
    const size = { width: box.width * dots, height: box.height * dots };
    const part = { left: 0, top: 0, ...size };
    const sight = { box: part, masks: [[{ shapes: element, toPicture }]] };
    const mask = sightPicture([sight], part, rimOf(size));
    if (mask) image.dataset.mask = mask;
    return image;
  }

  /** A box full of a paint, cut out by what an element paints with it. */
  #cutOut(element: SVGGraphicsElement, property: Property, paint: string): SVGElement[] {
    const box = this.#boxOf(element, property);
    if (!box.width || !box.height) return [];
    const mask = document.createElementNS(SVG, 'mask');
    mask.id = `PAINT_${this.#masks++}`;
    mask.setAttribute('style', 'mask-type: alpha');
    const shape = copyWith(element, property, (each) => (each === paint ? 'black' : 'none'));
    shape.removeAttribute('transform');
    mask.append(shape, edgeAround(box));

    const own = paintOf(element, property, paint, this.#paints);
    const isPattern = own instanceof SVGPatternElement;
    const ground = isPattern ? this.#tiles(element, own, box, property === 'fill') : placeIn('rect', box);
    if (!isPattern) ground.style.fill = paint;
    const cut = document.createElementNS(SVG, 'g');
    cut.setAttribute('mask', `url(#${mask.id})`);
    cut.append(ground);
    const both = document.createElementNS(SVG, 'g');
    both.setAttribute('transform', element.getAttribute('transform') ?? '');
    both.append(mask, cut);
    return [both];
  }

  #layer(element: SVGGraphicsElement, property: Property): SVGElement[] {
    const paints = [...paintsOf(element, property)];
    const cut = paints.filter((paint) => paintOf(element, property, paint, this.#paints));
    const isPlain = paints.some((paint) => (paint || USUAL[property]) !== 'none' && !cut.includes(paint));
    const plain = () => copyWith(element, property, (paint) => (cut.includes(paint) ? 'none' : paint));
    return [...(isPlain ? [plain()] : []), ...cut.flatMap((paint) => this.#cutOut(element, property, paint))];
  }

  replace(element: SVGGraphicsElement): void {
    const { opacity, mixBlendMode } = element.style;
    const order = element.getAttribute('paint-order') ?? element.style.paintOrder;
    const layers = [this.#layer(element, 'fill'), this.#layer(element, 'stroke')];
    const whole = document.createElementNS(SVG, 'g');
    Object.assign(whole.style, { opacity, mixBlendMode });
    whole.append(...(order.startsWith('stroke') ? layers.toReversed() : layers).flat());
    element.replaceWith(whole);
  }

  /** Gives the grounds their pictures, which share the dots that there may be. */
  finish(): void {
    const areas = this.#grounds.map((ground) => Math.min(areaOf(ground), MOST_DOTS.one));
    const share = Math.min(1, MOST_DOTS.all / areas.reduce((sum, area) => sum + area, 0));
    this.#grounds.forEach((ground, index) =>
      paintGround(ground, Math.sqrt((share * areas[index]!) / areaOf(ground))),
    );
  }
}

/**
 * Shapes and letters that are painted with a picture or a pattern. In print, such paint is as coarse as a bitmap of the
 * whole page, and some programs fill the page with what lies along an outline. So each becomes a mask through which a
 * picture shows: its edges are sharp at any size, and its words can be found. A page unit has so many `dots` in print.
 */
export function cutOutPaints(root: SVGSVGElement, dots = 1): void {
  const paints = paintsIn(root);
  const elements = painted(root, paints);
  if (!elements.size) return;
  const cutOuts = new CutOuts(root, paints, dots);
  whileInPage(root, () => {
    for (const element of elements) cutOuts.replace(element);
  });
  cutOuts.finish();
}
