/*
 * Rebuilds canvas elements from outside, key by key, so that the result holds listed keys and
 * checked values. readElement checks the type, readRecord picks the keys, and readValue decides by
 * key and kind of value how to go on, often back into one of the other two. One Reading goes along
 * through the whole descent and its `left` counts down, so the limit holds for the tree and not
 * for each branch. Unknown keys are dropped silently, while a bad value under a known key refuses
 * the whole element.
 */
import { isRecord, list, record, text, type UnknownRecord } from '../records.ts';
import type { ElementRecord } from '../types.ts';
import { refuse } from './share-values.ts';

/** The elements that texts and photos can be, those that shapes can be, and those that can mask others. */
export const LETTER_TYPES: readonly string[] = ['textbox', 'i-text', 'text', 'curvedText'];
export const ENGINE_ITEM_TYPES: readonly string[] = [...LETTER_TYPES, 'image'];
/**
 * Neither 'line' nor 'image' is in here, so neither can be a mask, though a line can be a shape
 * and an image an item.
 */
const OUTLINES = ['rect', 'circle', 'ellipse', 'path', 'polygon', 'polyline', 'triangle', 'group'];
export const ENGINE_SHAPE_TYPES: readonly string[] = [...OUTLINES, 'line'];
const CLIP_TYPES: readonly string[] = [...OUTLINES, ...LETTER_TYPES];

/** The picture filters that travel with an element. */
export const FILTER_TYPES: readonly string[] = [
  ...['Brightness', 'Contrast', 'Saturation', 'HueRotation', 'Blur', 'Sepia', 'Grayscale', 'Invert'],
  ...['Noise', 'Pixelate', 'BlendColor', 'Vibrance', 'Gamma', 'RemoveColor'],
];

/**
 * Texts under these keys are judged by isFile alone, an empty one included.
 */
const FILE_KEYS = new Set(['src', 'source', 'videoSrc', 'spriteSrc']);

/** All that an element, and what stands within it, can hold in a link. */
const KEYS = new Set(
  `type version originX originY left top width height fill stroke strokeWidth strokeDashArray strokeLineCap
  strokeDashOffset strokeLineJoin strokeUniform strokeMiterLimit scaleX scaleY angle flipX flipY opacity shadow visible
  backgroundColor fillRule paintFirst globalCompositeOperation skewX skewY clipPath inverted absolutePositioned id
  qtvElementId qtvElementType qtvName qtvMineType qtvStyles qtvColors qtvTypeText qtvMultipleStyles qtvFlowObjectId
  qtvFlowObjectPercent qtvFullControl qtvLink qtvList text fontSize fontWeight fontFamily fontStyle lineHeight underline
  overline linethrough textAlign textBackgroundColor charSpacing styles minWidth splitByGrapheme direction
  qtvAnimationType qtvAnimationOption qtvAnimationParams intensity startTime duration easing splitText qtvShowOnAllPages videoSrc qtvCurrentTime
  spriteSrc qtvFrameTime radius spacing reverse effect range largeFont smallFont distortLean distortSlant src cropX cropY
  curvedBaseline filters isFrame rx ry startAngle endAngle path points objects x1 y1 x2 y2 coords r1 r2 colorStops offset color gradientUnits
  gradientTransform offsetX offsetY repeat patternTransform source blur affectStroke nonScaling brightness contrast
  saturation rotation sepia noise blocksize mode alpha vibrance gamma distance useAlpha`.split(/\s+/),
);
/**
 * A list apart from KEYS: deltaY is allowed for single letters but not on an element, and a key
 * added to one list isn't added to the other.
 */
const STYLE_KEYS = [
  ...['fill', 'stroke', 'strokeWidth', 'fontSize', 'fontFamily', 'fontWeight', 'fontStyle', 'underline'],
  ...['overline', 'linethrough', 'textBackgroundColor', 'deltaY', 'charSpacing'],
];

/**
 * `letters` is for the key `text`, `characters` for texts under other keys; `filters` is applied
 * in readSlotLook alone.
 */
const MOST = { depth: 7, entries: 4000, members: 400, letters: 5000, characters: 400, filters: 12 };
/** Values of one element; a path of 4000 steps has some 30,000. */
const ELEMENT_VALUES = 50_000;
const SLOT_VALUES = 20_000;

const FONT_STACK = /^[\w ,'".-]{1,200}$/;
/**
 * Matches a scheme at the start, also after spaces, as in ' https:' or 'data:'.
 */
const ADDRESS = /^\s*[a-z][a-z0-9+.-]*:/i;
/**
 * Lets 'url(#g)' and 'url( #g)' through, which point into the drawing itself, and matches
 * 'url(x.png)'.
 */
const OUTSIDE_PAINT = /url\s*\((?!\s*#)/i;

interface Reading {
  isFile: (name: string) => boolean;
  /** How many more values may follow. */
  left: number;
}

/** Makes a clean element of one that came from outside; fails for one that a link can't carry. */
export const readShareObject = (
  element: unknown,
  isFile: (name: string) => boolean,
  types: readonly string[] = ENGINE_ITEM_TYPES,
): ElementRecord => readElement(element, types, 0, { isFile, left: ELEMENT_VALUES });

function readElement(
  element: unknown,
  types: readonly string[],
  depth: number,
  reading: Reading,
): ElementRecord {
  if (!isRecord(element)) refuse('an element is not an object');
  const type = text(element.type);
  // Checked before the contents are read, with the list that the caller hands down: members of a
  // group are held to the same list as the group.
  if (!types.includes(type)) refuse(`element type ${type.slice(0, 30)} is not allowed`);
  return readRecord(element, types, depth, reading) as ElementRecord;
}

function readRecord(from: UnknownRecord, types: readonly string[], depth: number, reading: Reading) {
  // Undefined has to go here, because readValue would refuse it as something that is not a number.
  const kept = Object.keys(from).filter((key) => KEYS.has(key) && from[key] !== undefined);
  const read = kept.map((key) => [key, readValue(from[key], key, types, depth, reading)]);
  const made = Object.fromEntries(read) as UnknownRecord;
  // A text here has already passed isFile, since `source` is a file key; this catches a source
  // that is missing, null or an object.
  if (made.type === 'pattern' && typeof made.source !== 'string') refuse('a pattern has no picture');
  return made;
}

function readValue(
  value: unknown,
  key: string,
  types: readonly string[],
  depth: number,
  reading: Reading,
): unknown {
  // Null and flags count too. Members of a group aren't counted themselves, but their keys are,
  // and each needs at least a type.
  if (reading.left-- <= 0) refuse('an element is too large');
  if (value === null || typeof value === 'boolean') return value;
  if (typeof value === 'string') return readWords(value, key, reading);
  // Unlike readDesign, which turns NaN and Infinity into 0, this refuses them, and functions as
  // well.
  if (typeof value !== 'object') return Number.isFinite(value) ? value : refuse(`${key} is not a number`);
  // Only lists and records get this far, so plain values may stand one level deeper than 7.
  if (depth > MOST.depth) refuse('an element is nested too deeply');
  // Comes before the branch for lists, since the entries are elements whose type must be checked.
  if (key === 'objects') return readMembers(value, types, depth, reading);
  if (Array.isArray(value)) {
    if (value.length > MOST.entries) refuse(`${key} is too long`);
    // Entries keep the key, which is how each record in `filters` reaches the filter check below.
    return value.map((entry) => readValue(entry, key, types, depth + 1, reading));
  }
  const inner = value as UnknownRecord;
  if (key === 'styles') return readStyles(inner, types, depth, reading);
  // A mask gets its own list of types whatever it hangs on, and so does all that is grouped within
  // it.
  if (key === 'clipPath') return readElement(inner, CLIP_TYPES, depth + 1, reading);
  const filter = text(inner.type);
  if (key === 'filters' && !FILTER_TYPES.includes(filter))
    refuse(`filter ${filter.slice(0, 30)} is not allowed`);
  // Gradients, shadows, patterns and filters end here, so their keys must be in KEYS as well.
  return readRecord(inner, types, depth + 1, reading);
}

function readWords(value: string, key: string, { isFile }: Reading): string {
  if (FILE_KEYS.has(key)) return isFile(value) ? value : refuse(`${key} is not a package file`);
  if (value.length > (key === 'text' ? MOST.letters : MOST.characters)) refuse(`${key} is too long`);
  if (key === 'fontFamily' && !FONT_STACK.test(value)) refuse('fontFamily is not a font name');
  // People's own words may look like an address: 'Note: call' would match ADDRESS. They skip only
  // this check, not the one on length. A qtvLink is not exempt, so one that starts with a scheme
  // is refused.
  const isFree = key === 'text' || key === 'qtvName';
  if (!isFree && (ADDRESS.test(value) || OUTSIDE_PAINT.test(value))) refuse(`${key} names a location`);
  return value;
}

function readMembers(value: object, types: readonly string[], depth: number, reading: Reading) {
  if (!Array.isArray(value) || value.length > MOST.members) refuse('a group is too large');
  return (value as unknown[]).map((member) => readElement(member, types, depth + 1, reading));
}

/** The styles of single letters, by line and place; what stands under any other key is dropped. */
function readStyles(lines: UnknownRecord, types: readonly string[], depth: number, reading: Reading) {
  const places = (of: UnknownRecord) =>
    Object.entries(of).filter(([place, inner]) => /^\d{1,5}$/.test(place) && isRecord(inner));
  // Adds 2 to the depth for the two levels, line and place, that lie between `styles` and a
  // letter's style.
  const readStyle = (style: UnknownRecord) =>
    Object.fromEntries(
      STYLE_KEYS.filter((key) => style[key] !== undefined && Object.hasOwn(style, key)).map((key) => [
        key,
        readValue(style[key], key, types, depth + 2, reading),
      ]),
    );
  return Object.fromEntries(
    places(lines).map(([line, letters]) => [
      line,
      Object.fromEntries(
        places(letters as UnknownRecord).map(([at, style]) => [at, readStyle(style as UnknownRecord)]),
      ),
    ]),
  );
}

/** What a customer's photo takes on in place of the picture that was there: its mask and its filters. */
export function readSlotLook(given: unknown, isFile: (name: string) => boolean) {
  const { clip, filters } = record(given);
  // Mask and filters share this count, and the mask is read first, so a large one leaves less for
  // the filters.
  const reading = { isFile, left: SLOT_VALUES };
  // Only null and undefined mean no mask; any other value that is not an element is refused.
  const hasClip = clip !== undefined && clip !== null;
  // Filters after the twelfth are cut off without an error, but a bad one among the first twelve
  // refuses the whole look.
  return {
    clip: hasClip ? readElement(clip, CLIP_TYPES, 0, reading) : null,
    filters: list(filters)
      .slice(0, MOST.filters)
      .map((filter) => readValue(record(filter), 'filters', CLIP_TYPES, 0, reading) as UnknownRecord),
  };
}

export type SlotLook = ReturnType<typeof readSlotLook>;
