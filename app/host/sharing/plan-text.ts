/*
 * Plans a text that customers may change, from its words, paint, layout, bend, font and
 * permissions to the texts that repeat it. Measures are brought from design pixels to pixels of
 * the page's picture, while the object for the canvas engine is made from the element itself. The
 * description is put together first, which also takes the fonts it needs, and is then read against
 * a context that lists those fonts. What the reader gives back is joined with the parts that
 * planning still needs, such as element ids and the overlay.
 */
import {
  number,
  numeric,
  oneOf,
  parseFontStack,
  record,
  text,
  type ElementRecord,
} from '@vantelle/design-format';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import { readShareObject } from '@vantelle/design-format/share/share-elements';
import { fieldIn } from '@vantelle/design-format/share/share-fields';
import type { SharedItem } from '@vantelle/design-format/share/types';
import { customerElement } from './customer-element.ts';
import { boxOf, originShare, rounded, scaled, scalesOf } from './geometry.ts';
import { fillFor, genericFallback, shadowFor, strokeFor } from './paint.ts';
import { allowed, contextOf, placeOf, type PlannedField, type Planning } from './plan-fields.ts';
import { curveOf } from './refusals.ts';
import { cutToLetters, elementId, followersOf, type Placed } from './relations.ts';

/**
 * Keeps a picture fill apart from the style, because it still has to become a file of the link.
 * The fill is measured with the text's own vertical scale as well, as the font size is; stroke and
 * shadow get the plain multiplier.
 */
function paintOf(element: ElementRecord, multiplier: number) {
  const { pattern, ...fill } = fillFor(element, multiplier * scalesOf(element).y);
  const stroke = strokeFor(element, multiplier);
  const shadow = shadowFor(element, multiplier);
  return { pattern, style: { ...fill, opacity: number(element.opacity, 1), stroke, shadow } };
}

/**
 * Weights written as words. Others are read as numbers, and what is neither becomes 400.
 */
const WEIGHTS: Readonly<Record<string, number>> = { normal: 400, bold: 700 };

/** How a text is laid out; what isn't said is as the scene library has it. */
function layoutOf(element: ElementRecord, multiplier: number) {
  const { fontSize, textAlign, lineHeight, charSpacing, fontWeight, fontStyle } = element;
  // Height sets the size and the rest becomes a stretch: a font size of 48 with scales of 0.5 and
  // 1 and a multiplier of 2 gives a size of 96 and a stretch of 0.5.
  const { x, y } = scalesOf(element);
  // The scene library has several kinds of justify, such as justify-center, which all count as one
  // here.
  const align = text(textAlign).startsWith('justify') ? 'justify' : textAlign;
  return {
    size: rounded(number(fontSize, 40) * y * multiplier),
    align: oneOf(align, ['center', 'right', 'justify'], 'left'),
    lineHeight: number(lineHeight, 1.16),
    letterSpacing: number(charSpacing),
    weight: WEIGHTS[String(fontWeight)] ?? numeric(fontWeight) ?? 400,
    italic: fontStyle === 'italic',
    stretch: x / y,
  };
}

/**
 * Gives null for a text that isn't curved. Lengths are multiplied by one unit, made of the
 * multiplier and the vertical scale, while lean, slant and the origins stay as they are.
 */
function bendOf(element: ElementRecord, multiplier: number) {
  if (element.type !== 'curvedText') return null;
  const unit = multiplier * scalesOf(element).y;
  const { radius, spacing, reverse, smallFont, largeFont, strokeWidth, originX, originY } = element;
  // The element is spread last, so a value of its own wins over the one in its styles.
  const { distortLean, distortSlant } = { ...record(element.qtvStyles), ...element };
  // Without a radius, the canvas engine bends a text by its length.
  const usual = Math.max(2, text(element.text).length) * number(element.fontSize, 40);
  // A radius of 0 counts as none, but a spacing of 0 is kept. For four letters at size 48 the
  // usual radius is 4 × 48 = 192, or 384 with a unit of 2.
  return {
    effect: curveOf(element),
    reverse: reverse === true,
    unit,
    radius: (numeric(radius) || usual) * unit,
    spacing: (numeric(spacing) ?? 0) * unit,
    small: number(smallFont, 10) * unit,
    large: number(largeFont, 30) * unit,
    lean: numeric(distortLean) ?? 0,
    slant: numeric(distortSlant) ?? 0,
    originX: originShare(originX),
    originY: originShare(originY),
    strokeWidth: Math.max(0, number(strokeWidth)) * unit,
  };
}

/** A text for the canvas engine behind the link, with what it is called there. */
const letters = (element: ElementRecord, { pattern }: { pattern: unknown }, own: object): ElementRecord =>
  readShareObject(
    { ...element, ...(pattern !== null && { fill: '#000000' }), clipPath: undefined, ...own },
    () => false,
  );

/**
 * A follower keeps its own paint and size but takes the words and font of the text it follows. Its
 * place in the list gives it its id, so the order has to stay that of followersOf.
 */
function followersFor(placed: Placed, id: string, planning: Planning) {
  const { relations, multiplier, fonts } = planning;
  return followersOf(placed.element, relations[placed.page]!).map(({ element, index }, at) => {
    const shown = customerElement(element, fonts);
    const paint = paintOf(shown, multiplier);
    const fontFamily = fonts.familyFor(placed.element.fontFamily);
    // Points to the id that the text has in the link, which can differ from the id of its element.
    // These values are laid over the follower's own.
    const own = { id: `${id}_follow${at}`, qtvFlowObjectId: id, text: placed.element.text, fontFamily };
    return {
      elementId: elementId(element),
      ratio: number(element.qtvFlowObjectPercent, 100) / 100,
      above: index > placed.index,
      ...paint,
      object: letters(shown, paint, own),
    };
  });
}

/**
 * An origin that isn't listed here anchors the text at its top.
 */
const ANCHORS: Readonly<Record<string, string>> = { center: 'middle', bottom: 'bottom' };
/**
 * “Emma” has 4 letters, and three times that is less than 40, so customers get 40. A text of 200
 * letters would get 600 and is held to the most. A smaller wish than the words already there is
 * raised to their length.
 */
const LEAST_LETTERS = 40;
const MOST_LETTERS = SHARE_LIMITS.fieldLength;

/** How many letters customers may write: three times those that are there, when nobody said. */
const roomFor = (words: string, wanted = Math.max(LEAST_LETTERS, 3 * words.length)): number =>
  Math.max(words.length, Math.min(wanted, MOST_LETTERS));

function wordsFor({ text: written, type, originY }: ElementRecord, { maxLength }: SharedItem) {
  const words = text(written);
  // A text box grows with its words and takes several lines. Another text shrinks to fit, and has
  // several lines only when a line break is already in it.
  const isBox = type === 'textbox';
  return {
    default: words,
    maxLength: roomFor(words, maxLength),
    multiline: isBox || words.includes('\n'),
    fit: isBox ? 'grow' : 'shrink',
    anchor: ANCHORS[text(originY)] ?? 'top',
  };
}

/** What customers may do with a text, and the fonts and sizes that they choose from. */
function choicesFor(item: SharedItem, placed: Placed, planning: Planning, size: number) {
  // Asking for the choices gives those fonts a key and makes them travel, so it is done only when
  // the font may be changed.
  const permissions = allowed('text', item, placed, planning);
  const fonts = permissions.fontFamily ? planning.fonts.choicesFor(placed.element.fontFamily) : [];
  // From 0.4 to 2.5 times the size, held between 1 and 2000: a size of 96 gives 38.4 and 240, and
  // a size of 1000 ends at 2000.
  const sizes = [0.4, 2.5].map((share) => Math.min(2000, Math.max(1, rounded(size * share))));
  // The permission is taken back when there is no font to choose.
  return {
    permissions: { ...permissions, fontFamily: fonts.length > 0 },
    fontChoices: fonts,
    sizeRange: sizes,
  };
}

/** Plans a text that customers may change; fails when the reader behind the link would refuse it. */
export function planField(item: SharedItem, placed: Placed, planning: Planning): PlannedField {
  const { multiplier, fonts, relations } = planning;
  const { element, page, index } = placed;
  const place = placeOf(item, placed, planning);
  // Paint, layout and box are read from this customer's copy; words, font and relations come from
  // the element as it stands in the design.
  const shown = customerElement(element, fonts);
  const { pattern, style } = paintOf(shown, multiplier);
  const layout = layoutOf(shown, multiplier);
  const font = fonts.keyFor(element.fontFamily);
  const followers = followersFor(placed, place.id, planning);
  const described = {
    ...place,
    ...wordsFor(element, item),
    ...choicesFor(item, placed, planning, layout.size),
    style: { ...style, ...layout, font, fallback: genericFallback(parseFontStack(element.fontFamily)) },
    box: scaled(boxOf(shown), multiplier),
    curve: bendOf(shown, multiplier),
    followers,
  };
  // The context lists the font keys taken so far, so it is made after the description; made
  // earlier, it could lack the keys that the field names.
  const field = fieldIn(contextOf(planning))(described, 'text');
  const [overlay] = cutToLetters(element, relations[page]!);
  // The followers that were read are matched by position with those described, which bring along
  // their element id, pattern and object.
  return {
    ...field,
    elementId: elementId(element),
    sourcePage: page,
    pattern,
    object: letters(shown, { pattern }, { id: place.id }),
    followers: field.followers.map((follower, at) => ({ ...followers[at]!, ...follower })),
    overlay: overlay ? { elementId: elementId(overlay.element), above: overlay.index > index } : null,
  };
}
