/*
 * Decides whether a chosen element can be changed by customers, and puts any obstacle into words.
 * Each kind of item has an ordered list of rules, and the first that applies gives the reason;
 * `problemOf` puts doubled ids and copied texts before that list and, for a text, the state of its
 * copies after it. A text's neighbours on the page matter through `Relations`. What an accepted
 * item can take is a separate question, answered by `capabilitiesOf`.
 */
import {
  isRecord,
  list,
  number,
  record,
  text,
  TEXT_TYPES,
  type ElementRecord,
} from '@vantelle/design-format';
import { hasPicture } from '@vantelle/design-format/templates/kept-elements';
import { CURVE_EFFECTS } from '@vantelle/design-format/share/share-fields';
import type { ItemKind, Permissions } from '@vantelle/design-format/share/share-permissions';
import { layersOf, strokesOf } from '@vantelle/canvas-engine/looks/style-layers';
import { textBoxOf } from '@vantelle/canvas-engine/looks/text-box';
import { drawableFill, hasStroke, hexColor } from './paint.ts';
import { cutToLetters, elementId, followersOf, named, type Placed, type Relations } from './relations.ts';

/** What links call a text's curve; nothing for one that they can't tell. */
export function curveOf({ effect }: ElementRecord): (typeof CURVE_EFFECTS)[number] | undefined {
  // Lower-case “straight” has to be turned away here, because the next line gives that very name
  // to “STRAIGHT”, which is a different stored value and is accepted.
  if (effect === 'straight') return undefined;
  // A missing or empty effect counts as “curved”; an unknown one finds no match below and gives
  // undefined.
  const name = effect === 'STRAIGHT' ? 'straight' : effect || 'curved';
  return CURVE_EFFECTS.find((known) => known === name);
}

const ON_A_PATH = ['textPath', 'textboxPattern'];
const SHAPES = ['path', 'rect', 'circle', 'ellipse', 'triangle', 'polygon', 'polyline', 'line'];

/** What an element can become for customers; nothing for a group, say. */
export function kindOfItem({ type, qtvElementType }: ElementRecord): ItemKind | null {
  // The type is asked before `qtvElementType`, so a picture marked as a shape is still a photo. A
  // group counts as a shape only with that mark.
  if (TEXT_TYPES.has(type)) return 'text';
  if (type === 'image') return 'photo';
  return qtvElementType === 'shape' || SHAPES.includes(type) ? 'shape' : null;
}

/** Whether some letters look unlike the text that they are in. */
function hasMixedStyles(element: ElementRecord): boolean {
  // Styles come in two forms: a list of ranges, each with a `style`, or lines that hold letters
  // that hold styles. Both are flattened to a plain list of styles.
  const { styles } = element;
  const letters = Array.isArray(styles)
    ? styles.map((entry) => record(entry).style)
    : Object.values(record(styles)).flatMap((line) => Object.values(record(line)));
  // Null or undefined means that the letter takes the text's own value. The comparison goes
  // through JSON so that objects are compared by content: in a text of size 48, a letter with 48
  // is no difference, one with 50 is.
  const differs = (key: string, value: unknown) =>
    value !== undefined && value !== null && JSON.stringify(value) !== JSON.stringify(element[key]);
  return letters.some((style) => Object.entries(record(style)).some(([key, value]) => differs(key, value)));
}

/** Whether an element wears more than its own fill, outline and shadow. */
export function wearsMore(element: ElementRecord): boolean {
  const qtvStyles = record(element.qtvStyles);
  const [{ enabled, width }] = strokesOf(qtvStyles);
  const hasEffects = Boolean(qtvStyles.gradientChecked || (enabled && width));
  // Extra layers count for every element, but a gradient or an enabled outline with a width in
  // `qtvStyles` counts only for pictures and groups.
  return !!layersOf({ qtvStyles }) || (['image', 'group'].includes(element.type) && hasEffects);
}

/**
 * An odd paint matters only where an outline is drawn; without one, the stroke's value is ignored.
 */
const hasOddOutline = (element: ElementRecord): boolean =>
  hasStroke(element) && hexColor(element.stroke) === null;

/**
 * A shadow written as a string is refused, even if its colour is readable. In a record, a missing
 * colour is taken as black and passes.
 */
const hasOddShadow = ({ shadow }: ElementRecord): boolean =>
  Boolean(shadow) && !(isRecord(shadow) && hexColor(shadow.color || '#000000') !== null);

/**
 * No mask at all passes too; otherwise the mask must be positioned on the page rather than
 * relative to its element.
 */
const isPlaced = ({ clipPath }: ElementRecord): boolean =>
  !clipPath || record(clipPath).absolutePositioned === true;

const isFilled = (colour: unknown): boolean => Boolean(colour) && colour !== 'transparent';

/** Whether an element, or one in it, is so. */
const holds = (element: ElementRecord, isSo: (member: ElementRecord) => boolean): boolean =>
  isSo(element) ||
  list(element.objects).some((member) => isRecord(member) && holds(member as ElementRecord, isSo));

/**
 * `applies` may return anything, and a truthy value means that the rule holds; several rules just
 * hand back the property they look at.
 */
type Rule = readonly [reason: string, applies: (element: ElementRecord, relations: Relations) => unknown];

const FLIPPED: Rule = ['it is flipped', ({ flipX, flipY }) => flipX || flipY];

/** What keeps a text that repeats another one's words from being drawn anew. */
const FOLLOWER_RULES: readonly Rule[] = [
  ['a text that copies it has a kind of fill a share cannot draw yet', ({ fill }) => !drawableFill(fill)],
  ['a text that copies it has a gradient or pattern outline', hasOddOutline],
  ['a text that copies it has a shadow that cannot be reproduced', hasOddShadow],
  ['a text that copies it has several outlines or shadows', wearsMore],
  ['a text that copies it is masked', ({ clipPath }) => clipPath],
];

/**
 * An inverted mask keeps what lies outside the letters, so such a picture doesn't count as cut to
 * them.
 */
const isCutPicture = ({ element }: Placed): boolean =>
  element.type === 'image' && record(element.clipPath).inverted !== true;

/**
 * Order decides which reason people read when several apply. Text on a path and unknown curves
 * stand before “it is not text” so that they keep their more exact wording. Put a new rule before
 * the broader ones that would hide it.
 */
const RULES: Readonly<Record<ItemKind, readonly Rule[]>> = {
  text: [
    ['text along a path cannot be edited in a share yet', ({ type }) => ON_A_PATH.includes(type)],
    [
      'its curve effect cannot be drawn in a share yet',
      (element) => element.type === 'curvedText' && !curveOf(element),
    ],
    ['it is not text', (element) => kindOfItem(element) !== 'text'],
    ['its size is not known yet — open the design and save it', ({ height }) => !(number(height) > 0)],
    FLIPPED,
    ['its colour is a kind of fill a share cannot draw yet', ({ fill }) => !drawableFill(fill)],
    ['it is masked', ({ clipPath }) => clipPath],
    [
      'something other than a picture is cut to its letters, which a share cannot redraw',
      (element, relations) => !cutToLetters(element, relations).every(isCutPicture),
    ],
    [
      'more than one picture is cut to its letters',
      (element, relations) => cutToLetters(element, relations).length > 1,
    ],
    [
      'parts of it have their own font, size or colour — give the whole text one style',
      (element) => hasMixedStyles(element),
    ],
    ['its outline is a gradient or pattern', hasOddOutline],
    ['its shadow cannot be reproduced', hasOddShadow],
    ['it has several outlines or shadows', wearsMore],
    ['it has a box behind it', (element) => textBoxOf({ qtvStyles: record(element.qtvStyles) })],
    [
      'it is underlined or struck through',
      ({ underline, linethrough, overline }) => underline || linethrough || overline,
    ],
    [
      'it has a background colour',
      ({ textBackgroundColor, backgroundColor }) =>
        isFilled(textBackgroundColor) || isFilled(backgroundColor),
    ],
  ],
  photo: [
    ['it is not a picture', ({ type }) => type !== 'image'],
    ['it is a video clip — it plays as you made it', ({ videoSrc }) => videoSrc],
    ['it is a moving GIF — it plays as you made it', ({ qtvMineType }) => qtvMineType === 'image/gif'],
    FLIPPED,
    [
      'its mask is attached in a way a share cannot reproduce — mask it again in Vantelle',
      (element) => !isPlaced(element),
    ],
  ],
  shape: [
    ['it is not a shape', (element) => kindOfItem(element) !== 'shape'],
    ['its mask is attached in a way a share cannot reproduce', (element) => !isPlaced(element)],
    [
      'there are words or pictures in it — ungroup it first',
      (element) => holds(element, ({ type }) => type === 'image' || TEXT_TYPES.has(type)),
    ],
    [
      'it is filled with a picture, which a share cannot carry yet',
      (element) => holds(element, ({ fill }) => hasPicture(fill)),
    ],
    [
      'its outline is painted with a picture, which a share cannot carry yet',
      (element) => holds(element, ({ stroke }) => hasPicture(stroke)),
    ],
  ],
};

const firstReason = (rules: readonly Rule[], element: ElementRecord, relations: Relations): string | null =>
  rules.find(([, applies]) => applies(element, relations))?.[0] ?? null;

function copiesReason({ qtvFlowObjectId }: ElementRecord, { byId }: Relations): string | null {
  // Without an id, the text isn't a copy. If the id leads to no element on the page, or to one
  // without words, the sentence says “another text”; longer words are cut at 30 characters.
  const id = named(qtvFlowObjectId);
  if (!id) return null;
  const words = text(byId.get(id)?.element.text);
  return `it copies ${words ? `“${words.slice(0, 30)}”` : 'another text'} and changes with it — choose that text instead`;
}

/**
 * Why customers can't change an element as what it was chosen for: a clause that goes on from its name, or null. A link
 * never drops a difference in silence.
 */
export function problemOf(kind: ItemKind, element: ElementRecord, relations: Relations): string | null {
  // Comes first because an item is chosen by its id, and a doubled id doesn't tell which element
  // is meant.
  if (relations.doubled.has(elementId(element)))
    return 'it has the same id as another element — copy it and delete the old one';
  // A copy is turned away before its own looks are judged: its words come from the other text, so
  // repairing its style would not help.
  const reason = (kind === 'text' && copiesReason(element, relations)) || null;
  if (reason) return reason;
  const own = firstReason(RULES[kind], element, relations);
  // Only a text has copies to check, and only once it has passed its own rules.
  if (own || kind !== 'text') return own;
  // Copies are drawn anew when the words change, so they must be drawable as well, though by a
  // shorter list than the text itself.
  const copies = followersOf(element, relations).map((copy) =>
    firstReason(FOLLOWER_RULES, copy.element, relations),
  );
  // Good copies give null, so the search runs on to the first one with a reason.
  return copies.find((problem) => problem !== null) ?? null;
}

/** Why there is no element to change. */
export const missingReason = (id: string, pages: readonly Relations[]): string =>
  pages.some(({ grouped }) => grouped.has(id))
    ? 'it is inside a group — ungroup it first'
    : 'it is no longer in the design';

/** What an item can take, whatever customers are allowed. */
export function capabilitiesOf<Kind extends ItemKind>(
  kind: Kind,
  element: ElementRecord,
  relations: Relations,
): Partial<Permissions<Kind>> {
  // Only texts have limits that follow from the element; for photos and shapes nothing is stated.
  if (kind !== 'text') return {};
  const plain = element.type !== 'curvedText';
  // A picture that is cut to the letters was made for these.
  const own = cutToLetters(element, relations).length === 0;
  // New letters of another font, size or colour would no longer match the picture, so these are
  // free only without one. Resizing also needs a text that isn't curved. A curved text without a
  // cut picture can take a colour, for example, but no resizing, alignment or spacing.
  const free = { style: own, fontSize: own, fontFamily: own, color: own, resize: plain && own };
  return { ...free, align: plain, spacing: plain } as Partial<Permissions<Kind>>;
}
