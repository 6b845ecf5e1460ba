import { isRecord, record } from '../records.ts';
import { SHARE_LIMITS } from './limits.ts';
import { permissionsOf, type Permissions } from './share-permissions.ts';
import {
  between,
  byKind,
  choice,
  colour,
  file,
  flag,
  listOf,
  object,
  optional,
  refuse,
  words,
  type Reader,
} from './share-values.ts';

/** Generic font families, for texts whose own font doesn't travel. */
export const FALLBACKS = ['serif', 'sans-serif', 'cursive', 'monospace'] as const;

export const CURVE_EFFECTS = [
  ...['curved', 'arc', 'straight', 'distort', 'smallToLarge'],
  ...['largeToSmallTop', 'largeToSmallBottom', 'bulge'],
] as const;

export const BLEND_MODES = [
  ...['multiply', 'screen', 'add', 'diff', 'subtract'],
  ...['lighten', 'darken', 'exclusion', 'overlay', 'tint'],
] as const;

/** The form of an item's id within a link. */
export const ITEM_ID = /^[a-z][a-z0-9_]{0,39}$/;
export const PATTERN_REPEATS = ['repeat', 'repeat-x', 'repeat-y', 'no-repeat'] as const;

const FAR = 100_000;
const far = between(-FAR, FAR);
const radius = between(0, FAR);
const share = between(0, 1, 1);
const none: Reader<number> = () => 0;

const stops = listOf(object({ offset: between(0, 1), color: colour, alpha: share }), 32, 1);
const line = { x1: far, y1: far, x2: far, y2: far, stops };

const fill = byKind('kind', {
  linear: object({ ...line, r1: none, r2: none }),
  radial: object({ ...line, r1: radius, r2: radius }),
  pattern: object({
    file,
    x: far,
    y: far,
    scale: between(0.001, 1000),
    repeat: choice(PATTERN_REPEATS, 'repeat'),
  }),
});

/** How letters are painted. */
const paint = {
  color: colour,
  alpha: share,
  opacity: share,
  fill: optional(fill),
  stroke: optional(
    object({
      color: colour,
      alpha: share,
      width: between(0, 500),
      /** Whether it is painted before the letters. */
      first: flag,
      join: choice(['miter', 'round', 'bevel'], 'miter'),
    }),
  ),
  shadow: optional(
    object({
      color: colour,
      alpha: share,
      blur: between(0, 1000),
      x: between(-2000, 2000),
      y: between(-2000, 2000),
      /** Whether the outline casts it, too. */
      stroke: flag,
    }),
  ),
};

const curve = object({
  effect: choice(CURVE_EFFECTS),
  radius: between(0.01, FAR),
  spacing: between(-10_000, 10_000),
  reverse: flag,
  small: between(0, 10_000),
  large: between(0, 10_000),
  lean: between(-100, 100),
  slant: between(-89, 89),
  originX: between(0, 1, 0),
  originY: between(0, 1, 0),
  strokeWidth: between(0, 1000, 0),
  unit: between(0.0001, 1000, 1),
});

const strength = object({ value: between(-1, 1) });

const filter = byKind('type', {
  brightness: strength,
  contrast: strength,
  saturation: strength,
  sepia: object({}),
  hue: object({ value: between(-2, 2) }),
  blur: object({ value: between(0, 1) }),
  tint: object({ color: colour, mode: choice(BLEND_MODES), alpha: between(0, 1) }),
  outline: object({ color: colour, width: between(0, 500) }),
});

/** A text that repeats another one's words in its own paint. */
const follower = object({ ratio: between(0.01, 4), above: flag, style: object(paint) });

/** A place on a page, before the box is turned about its corner. */
function boxOn({ width, height }: PageSize, angle = between(-360, 360)) {
  const side = 2 * Math.max(width, height);
  const place = between(-side, side);
  const length = between(1, side);
  const read = object({ x: place, y: place, w: length, h: length, angle });
  return (value: unknown, label: string) =>
    read(isRecord(value) ? value : refuse(`${label} is missing`), label);
}

const notTurned = between(0, 0, 0);

interface PageSize {
  width: number;
  height: number;
}

/** What items are read with: the package's version, its pages and fonts, and the ids that other items have. */
export interface ItemContext {
  version: number;
  pages: readonly PageSize[];
  fonts: ReadonlySet<string>;
  ids: Set<string>;
}

/** Reads what every item has; its id is taken from then on. */
function readPlace(value: unknown, label: string, { pages, ids }: ItemContext) {
  const sent = record(value);
  const id = itemId(sent.id, `${label}.id`);
  if (ids.has(id)) refuse(`${label}.id`);
  ids.add(id);
  const page = between(0, pages.length - 1)(sent.page, `${label}.page`);
  if (!Number.isInteger(page)) refuse(`${label}.page`);
  return { sent, id, page, label: words(80)(sent.label, `${label}.label`) };
}

export const itemId: Reader<string> = (value, label) =>
  typeof value === 'string' && ITEM_ID.test(value) ? value : refuse(label);

const permitted = ({ version }: ItemContext, permissions: unknown): unknown =>
  version === 1 ? null : permissions;

const fontOf =
  ({ fonts }: ItemContext): Reader<string> =>
  (value, label) =>
    typeof value === 'string' && fonts.has(value) ? value : refuse(label);

/** Reads a text that customers may change. */
export const fieldIn = (context: ItemContext) => (value: unknown, label: string) => {
  const { sent, ...place } = readPlace(value, label, context);
  const page = context.pages[place.page]!;
  const maxLength = between(1, SHARE_LIMITS.fieldLength)(sent.maxLength, `${label}.maxLength`);
  const rest = object({
    default: words(maxLength),
    multiline: flag,
    box: boxOn(page),
    style: styleIn(context),
    fit: choice(['grow', 'shrink'], 'shrink'),
    /** The edge that stays in place when the words grow. */
    anchor: choice(['top', 'middle', 'bottom'], 'top'),
    followers: (given, path) => listOf(follower, 4)(given ?? [], path),
    /** A picture that is cut to the letters. */
    overlay: optional(object({ file, box: boxOn(page, notTurned), opacity: share })),
    curve: optional(curve),
  })(sent, label);
  const permissions = permissionsOf('text', permitted(context, sent.permissions));
  return { ...place, maxLength, ...rest, permissions, ...readChoices(sent, label, permissions, context) };
};

const styleIn = (context: ItemContext) =>
  object({
    ...paint,
    /** A key of the package's fonts. */
    font: (given, path) => (given === undefined || given === null ? null : fontOf(context)(given, path)),
    fallback: choice(FALLBACKS, 'sans-serif'),
    size: between(1, 2000),
    align: choice(['left', 'center', 'right', 'justify']),
    lineHeight: between(0.5, 4),
    letterSpacing: between(-500, 2000),
    weight: between(100, 900),
    italic: flag,
    /** How much wider the letters are drawn than they were laid out. */
    stretch: between(0.05, 20, 1),
  });

interface Choices {
  /** Font keys; there when the font may be changed. */
  fontChoices?: string[];
  /** The smallest and the largest size; there when the size may be changed. */
  sizeRange?: [number, number];
}

function readChoices(
  { fontChoices, sizeRange }: Record<string, unknown>,
  label: string,
  permissions: Permissions<'text'>,
  context: ItemContext,
): Choices {
  const choices: Choices = {};
  if (permissions.fontFamily)
    choices.fontChoices = [
      ...new Set(listOf(fontOf(context), SHARE_LIMITS.fonts, 1)(fontChoices, `${label}.fontChoices`)),
    ];
  if (!permissions.fontSize) return choices;
  if (!Array.isArray(sizeRange)) refuse(`${label}.sizeRange`);
  const [low, high] = sizeRange as unknown[];
  const least = between(1, 2000)(low, `${label}.sizeRange[0]`);
  return { ...choices, sizeRange: [least, between(least, 2000)(high, `${label}.sizeRange[1]`)] };
}

/** Reads a picture that customers may replace by a photo of their own. */
export const slotIn = (context: ItemContext) => (value: unknown, label: string) => {
  const { sent, ...place } = readPlace(value, label, context);
  const page = context.pages[place.page]!;
  const upright = boxOn(page, notTurned);
  const hasDefault = sent.default !== undefined && sent.default !== null;
  const rest = object({
    /** The picture that it starts with. */
    default: (given, path) => (hasDefault ? file(given, path) : null),
    defaultBox: (given) => (hasDefault ? upright(given, `${label}.default.box`) : null),
    box: boxOn(page),
    shape: choice(['rect', 'ellipse']),
    mask: optional(object({ file, box: upright, inverted: flag })),
    fit: choice(['contain', 'cover'], 'cover'),
    filters: (given, path) => listOf(filter, 12)(given ?? [], path),
  })(sent, label);
  return { ...place, ...rest, permissions: permissionsOf('photo', permitted(context, sent.permissions)) };
};

/** Reads a shape that customers may change; how it looks stands with the elements. */
export const shapeIn = (context: ItemContext) => (value: unknown, label: string) => {
  const { sent, ...place } = readPlace(value, label, context);
  return { ...place, permissions: permissionsOf('shape', sent.permissions) };
};

export type ShareField = ReturnType<ReturnType<typeof fieldIn>>;
export type ShareSlot = ReturnType<ReturnType<typeof slotIn>>;
export type ShareShape = ReturnType<ReturnType<typeof shapeIn>>;
export type ShareBox = ShareField['box'];
export type ShareFill = NonNullable<ShareField['style']['fill']>;
export type ShareOutline = NonNullable<ShareField['style']['stroke']>;
export type ShareShadow = NonNullable<ShareField['style']['shadow']>;
export type ShareFilter = ShareSlot['filters'][number];
