import { matrixIn } from './drawing.ts';
import { concat, num } from './postscript.ts';

export interface Colour {
  /** Red, green and blue from 0 to 1, as PostScript writes them. */
  rgb: string;
  alpha: number;
}

/** A colour as the browser computes it: "rgb(0, 128, 255)" or "rgba(0, 0, 0, 0.5)". */
export function colourOf(computed: string): Colour | null {
  const [red, green, blue, alpha = 1] = computed.match(/^rgba?\(/)
    ? computed.match(/[\d.]+/g)!.map(Number)
    : [];
  if (red === undefined) return null;
  return { rgb: [red, green!, blue!].map((part) => num(part / 255)).join(' '), alpha };
}

/** A faint colour as it looks on a solid one. */
export function colourOn(ground: Colour, { rgb, alpha }: Colour): Colour {
  const below = ground.rgb.split(' ').map(Number);
  const parts = rgb.split(' ').map((part, index) => num(Number(part) * alpha + below[index]! * (1 - alpha)));
  return { rgb: parts.join(' '), alpha: 1 };
}

interface Stop {
  offset: number;
  colour: Colour;
}

const fraction = (text: string): number => parseFloat(text) / (text.trim().endsWith('%') ? 100 : 1);

const stopsOf = (gradient: Element): Stop[] =>
  [...gradient.querySelectorAll('stop')]
    .map((stop) => {
      const { stopColor, stopOpacity } = getComputedStyle(stop);
      const colour = colourOf(stopColor) ?? { rgb: '0 0 0', alpha: 1 };
      const offset = Math.min(1, Math.max(0, fraction(stop.getAttribute('offset') ?? '') || 0));
      return { offset, colour: { ...colour, alpha: colour.alpha * Number(stopOpacity || 1) } };
    })
    .toSorted((one, other) => one.offset - other.offset);

/** Where a colour and its strength change together, what shows on a ground doesn't change evenly. */
const STEPS = 8;

const mean = (from: number, to: number, share: number): number => from + (to - from) * share;

function stopBetween(from: Stop, to: Stop, share: number): Stop {
  const [before, after] = [from, to].map(({ colour }) => colour.rgb.split(' ').map(Number));
  const rgb = before!.map((part, index) => num(mean(part, after![index]!, share))).join(' ');
  const alpha = mean(from.colour.alpha, to.colour.alpha, share);
  return { offset: mean(from.offset, to.offset, share), colour: { rgb, alpha } };
}

/** The colours of a gradient as they look on a solid one. */
const stopsOn = (ground: Colour, stops: readonly Stop[], strength: number): Stop[] =>
  stops
    .flatMap((stop, index) => {
      const before = stops[index - 1];
      if (!before || before.colour.alpha === stop.colour.alpha) return [stop];
      return Array.from({ length: STEPS }, (_, step) => stopBetween(before, stop, (step + 1) / STEPS));
    })
    .map(({ offset, colour: { rgb, alpha } }) => ({
      offset,
      colour: colourOn(ground, { rgb, alpha: alpha * strength }),
    }));

/** What lies below a paint, and how strong the paint shows as a whole. */
export interface Below {
  ground: Colour | null;
  strength: number;
}

const between = ({ colour: from }: Stop, { colour: to }: Stop): string =>
  `<< /FunctionType 2 /Domain [0 1] /C0 [${from.rgb}] /C1 [${to.rgb}] /N 1 >>`;

/** The colours along a gradient as a PostScript function; null for one without colours. */
export function gradientFunction(gradient: Element, { ground, strength }: Below): string | null {
  const stops = ground ? stopsOn(ground, stopsOf(gradient), strength) : stopsOf(gradient);
  const first = stops[0];
  const last = stops.at(-1);
  if (!first || !last) return null;
  if (first.offset > 0 || stops.length === 1) stops.unshift({ ...first, offset: 0 });
  if (last.offset < 1 && stops.length > 2) stops.push({ ...last, offset: 1 });
  const functions = stops.slice(1).map((stop, index) => between(stops[index]!, stop));
  if (functions.length === 1) return functions[0]!;
  const bounds = stops.slice(1, -1).map(({ offset }) => num(offset));
  return `<< /FunctionType 3 /Domain [0 1] /Functions [${functions.join(' ')}] /Bounds [${bounds.join(' ')}] /Encode [${functions.map(() => '0 1').join(' ')}] >>`;
}

/** Whether a gradient lets through what lies below. */
export const isFaint = (gradient: Element): boolean =>
  stopsOf(gradient).some(({ colour }) => colour.alpha < 0.99);

function boxOf(element: SVGGraphicsElement): DOMMatrix {
  const { x, y, width, height } = element.getBBox();
  return new DOMMatrix([width, 0, 0, height, x, y]);
}

/** Fills the clipped area with a gradient as it lies on an element; null for one without colours. */
export function shading(gradient: Element, element: SVGGraphicsElement, below: Below): string | null {
  const colours = gradientFunction(gradient, below);
  if (!colours) return null;
  const isOwnUnits = gradient.getAttribute('gradientUnits') === 'userSpaceOnUse';
  const box = isOwnUnits ? new DOMMatrix() : boxOf(element);
  const place = box.multiply(matrixIn((gradient as SVGGradientElement).gradientTransform));
  const at = (name: string, usual: string): string => num(fraction(gradient.getAttribute(name) || usual));
  const x = at('cx', '50%');
  const y = at('cy', '50%');
  const [type, coords] =
    gradient.localName === 'linearGradient'
      ? [2, [at('x1', '0'), at('y1', '0'), at('x2', '1'), at('y2', '0')]]
      : [3, [at('fx', x), at('fy', y), '0', x, y, at('r', '50%')]];
  return `${concat(place)}\n<< /ShadingType ${type} /ColorSpace /DeviceRGB /Coords [${coords.join(' ')}] /Extend [true true] /Function ${colours} >> shfill\n`;
}
