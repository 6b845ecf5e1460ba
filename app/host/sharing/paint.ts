/*
 * Translates the loosely typed paint of design elements, such as fills, outlines and shadows, into
 * the strict values that links carry. Colours are split in two: `hexColor` gives the six digits
 * and `colorAlpha` the opacity, and the other functions combine them. Lengths are multiplied by a
 * unit or multiplier from the caller, and mostly rounded. Colours that can't be read become black
 * here, so a caller who must refuse such a fill has to ask `drawableFill` first.
 */
import {
  isRecord,
  list,
  number,
  numberBetween,
  oneOf,
  record,
  text,
  type ElementRecord,
  type UnknownRecord,
} from '@vantelle/design-format';
import {
  PATTERN_REPEATS,
  type FALLBACKS,
  type ShareFill,
  type ShareOutline,
  type ShareShadow,
} from '@vantelle/design-format/share/share-fields';
import { rounded, scalesOf } from './geometry.ts';

/**
 * Other colour names give null in `hexColor`, and a fill with such a name isn't drawable.
 */
const NAMES: Readonly<Record<string, string>> = {
  black: '#000000',
  white: '#ffffff',
  red: '#ff0000',
  green: '#008000',
  blue: '#0000ff',
  gray: '#808080',
  grey: '#808080',
};

const written = (value: unknown): string => text(value).trim().toLowerCase();

/** A colour as links carry it, without its opacity; null for anything else. */
export function hexColor(value: unknown): string | null {
  const colour = written(value);
  // Looks at own keys only, so that a word like `constructor` doesn't find an inherited property.
  if (Object.hasOwn(NAMES, colour)) return NAMES[colour]!;
  // Doubles each digit: `#f80` becomes `#ff8800`.
  if (/^#[0-9a-f]{3}$/.test(colour)) return colour.replace(/[0-9a-f]/g, '$&$&');
  // Drops the last two of eight digits, which `colorAlpha` reads instead.
  if (/^#(?:[0-9a-f]{6}|[0-9a-f]{8})$/.test(colour)) return colour.slice(0, 7);
  const channels = /^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/.exec(colour)?.slice(1);
  // Channels above 255 are capped: `rgb(300, 5, 0)` becomes `#ff0500`.
  const pair = (channel: string) => Math.min(255, Number(channel)).toString(16).padStart(2, '0');
  return channels ? `#${channels.map(pair).join('')}` : null;
}

/** The opacity that a colour itself has, 0 to 1. */
export function colorAlpha(value: unknown): number {
  const colour = written(value);
  const pair = /^#[0-9a-f]{6}([0-9a-f]{2})$/.exec(colour)?.[1];
  // `#00000080` gives 128 / 255, about 0.5.
  if (pair) return parseInt(pair, 16) / 255;
  const alpha = /^rgba\(\s*\d+\s*,\s*\d+\s*,\s*\d+\s*,\s*([\d.]+)\s*\)$/.exec(colour)?.[1];
  return numberBetween(Number(alpha), 0, 1, 1);
}

export const hasStroke = ({ stroke, strokeWidth }: ElementRecord): boolean =>
  Boolean(stroke) && stroke !== 'transparent' && number(strokeWidth) > 0;

/**
 * At least one stop is required, because `fillFor` reads the first one without a check.
 */
const isGradient = (fill: unknown): fill is UnknownRecord =>
  isRecord(fill) && (fill.type === 'linear' || fill.type === 'radial') && list(fill.colorStops).length > 0;

const isPattern = (fill: unknown): fill is UnknownRecord =>
  isRecord(fill) && fill.type === 'pattern' && text(fill.source).startsWith('assets/');

/** Whether a browser can fill letters with it; where nothing is said, they are black. */
export const drawableFill = (fill: unknown): boolean =>
  fill === undefined || hexColor(fill) !== null || isGradient(fill) || isPattern(fill);

/** A picture that fills letters. Lengths are those that the text is laid out in. */
export interface Pattern {
  /** The picture's package path. */
  ref: string;
  repeat: (ShareFill & { kind: 'pattern' })['repeat'];
  x: number;
  y: number;
  /** For each pixel of the picture. */
  scale: number;
}

export interface TextPaint {
  color: string;
  alpha: number;
  fill: ShareFill | null;
  pattern: Pattern | null;
}

export const BLACK = '#000000';
const PLAIN = { color: BLACK, alpha: 1, fill: null, pattern: null };

/** What fills a text's letters, `unit` being how long a pixel of the text is laid out. */
export function fillFor({ fill }: ElementRecord, unit: number): TextPaint {
  if (isGradient(fill)) {
    const gradient = gradientFor(fill, unit);
    // The plain colour beside a gradient is that of its stop with the lowest offset, as the stops
    // are sorted by then.
    return { ...PLAIN, color: gradient.stops[0]!.color, fill: gradient };
  }
  if (isPattern(fill)) return { ...PLAIN, pattern: patternFor(fill, unit) };
  return { ...PLAIN, color: hexColor(fill) ?? BLACK, alpha: colorAlpha(fill) };
}

function gradientFor(fill: UnknownRecord, unit: number) {
  const { x1, y1, x2, y2, r1, r2 } = record(fill.coords);
  // The offset is added before scaling: 10 with an offset of 5 and a unit of 2 is placed at 30.
  // Radii are passed without an offset.
  const place = (at: unknown, offset: unknown = 0) => rounded((number(at) + number(offset)) * unit);
  const { offsetX, offsetY } = fill;
  const stops = list(fill.colorStops).map(record);
  return {
    kind: fill.type === 'radial' ? ('radial' as const) : ('linear' as const),
    x1: place(x1, offsetX),
    y1: place(y1, offsetY),
    x2: place(x2, offsetX),
    y2: place(y2, offsetY),
    r1: place(r1),
    r2: place(r2),
    stops: stops
      .map(({ offset, color, opacity }) => ({
        offset: numberBetween(offset, 0, 1, 0),
        color: hexColor(color) ?? BLACK,
        alpha: rounded(numberBetween(number(opacity, 1) * colorAlpha(color), 0, 1, 1)),
      }))
      .toSorted((one, other) => one.offset - other.offset),
  };
}

function patternFor(fill: UnknownRecord, unit: number): Pattern {
  // Only the length of the transform's first two numbers counts, so a rotation is not kept: 0.3
  // and 0.4 give a scale of 0.5. A missing or zero transform counts as 1.
  const [across, down] = list(fill.patternTransform).map((part) => number(part));
  return {
    ref: text(fill.source),
    repeat: oneOf(fill.repeat, PATTERN_REPEATS, 'repeat'),
    x: rounded(number(fill.offsetX) * unit),
    y: rounded(number(fill.offsetY) * unit),
    scale: (Math.hypot(across ?? 0, down ?? 0) || 1) * unit,
  };
}

/** A text's outline, in the lengths that the text is laid out in. */
export function strokeFor(element: ElementRecord, multiplier: number): ShareOutline | null {
  if (!hasStroke(element)) return null;
  const { stroke, strokeWidth, strokeUniform, paintFirst, strokeLineJoin } = element;
  // A uniform stroke ignores the element's scaling, others grow with its height. At width 2,
  // vertical scale 3 and multiplier 2, the outline is 4 wide if uniform and 12 if not.
  const scale = strokeUniform ? 1 : scalesOf(element).y;
  return {
    color: hexColor(stroke) ?? BLACK,
    alpha: rounded(colorAlpha(stroke)),
    width: rounded(number(strokeWidth) * scale * multiplier),
    first: paintFirst === 'stroke',
    join: oneOf(strokeLineJoin, ['round', 'bevel'], 'miter'),
  };
}

/** An element's shadow, in pixels of the page's picture. */
export function shadowFor(element: ElementRecord, multiplier: number): ShareShadow | null {
  if (!element.shadow) return null;
  const { color, blur, offsetX, offsetY, affectStroke } = record(element.shadow);
  // Offsets follow the scale of their own axis, while the blur has one value and takes the mean of
  // both: blur 4 at multiplier 2 and scales 1 and 3 becomes 16.
  const { x, y } = scalesOf(element);
  return {
    color: hexColor(color) ?? BLACK,
    alpha: rounded(colorAlpha(color)),
    blur: rounded((Math.max(0, number(blur)) * multiplier * (x + y)) / 2),
    x: rounded(number(offsetX) * multiplier * x),
    y: rounded(number(offsetY) * multiplier * y),
    stroke: affectStroke === true,
  };
}

/** The kind of font that stands in for these. */
export function genericFallback(names: readonly string[]): (typeof FALLBACKS)[number] {
  // All names are searched as one string, and the order of the tests decides: `Courier New` with
  // `serif` is monospace. As `sans-serif` contains `serif`, a `sans` anywhere rules out the serif
  // answer.
  const stack = names.join(' ').toLowerCase();
  if (/mono|courier/.test(stack)) return 'monospace';
  if (/script|hand|brush|cursive|callig/.test(stack)) return 'cursive';
  const isSerif = /serif|times|georgia|garamond|baskerville|playfair|bodoni|didot/.test(stack);
  return isSerif && !stack.includes('sans') ? 'serif' : 'sans-serif';
}
