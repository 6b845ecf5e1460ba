import { freshIds, type ElementRecord } from '@vantelle/canvas-engine';
import { record } from '@vantelle/design-format';
import type { ElementMark } from '../../page/incoming/element-marks.ts';
import { isCellText } from './table-along.ts';

/** A field of an element's record, or one of its looks, that has changed. */
export type ChangedField = string;

const LOOKS = 'qtvStyles';
/** A mask lies on one page only, and every element has an id of its own. */
const OWN = new Set(['id', 'clipPath']);

const isAlike = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

const differing = (one: object, other: object): string[] =>
  [...new Set([...Object.keys(one), ...Object.keys(other)])].filter(
    (key) => !isAlike(one[key as keyof object], other[key as keyof object]),
  );

const looksOf = ({ qtvStyles }: ElementRecord): Record<string, unknown> => record(qtvStyles);

/** What has changed about an element. Looks are compared one by one, so that others keep their own. */
export function changedFields(before: ElementRecord, now: ElementRecord): ChangedField[] {
  const fields = differing(before, now).filter((key) => !OWN.has(key) && key !== LOOKS);
  return [...fields, ...differing(looksOf(before), looksOf(now)).map((key) => `${LOOKS}.${key}`)];
}

/** The element with these fields taken from another one. */
export function withFields(
  element: ElementRecord,
  from: ElementRecord,
  fields: readonly ChangedField[],
): ElementRecord {
  const changed: Record<string, unknown> = { ...element };
  const looks = { ...looksOf(element) };
  for (const field of fields) {
    const isLook = field.startsWith(`${LOOKS}.`);
    const key = isLook ? field.slice(LOOKS.length + 1) : field;
    const [source, target] = isLook ? [looksOf(from), looks] : [from as Record<string, unknown>, changed];
    if (source[key] === undefined) delete target[key];
    else target[key] = structuredClone(source[key]);
  }
  if (fields.some((field) => field.startsWith(LOOKS))) changed[LOOKS] = looks;
  return changed as ElementRecord;
}

const isSameKind = (one: ElementRecord, other: ElementRecord): boolean =>
  one.type === other.type && (one.qtvElementType ?? null) === (other.qtvElementType ?? null);

const numberOf = (value: unknown): number => (Number.isFinite(value) ? (value as number) : 0);
const drawn = (side: unknown, scale: unknown): number => numberOf(side) * (numberOf(scale) || 1);

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

const boxOf = ({ left, top, width, height, scaleX, scaleY }: ElementRecord): Box => ({
  left: numberOf(left),
  top: numberOf(top),
  width: drawn(width, scaleX),
  height: drawn(height, scaleY),
});

const isNear = (one: number, other: number): boolean => Math.abs(one - other) <= 1;

/** Words of another length lie elsewhere, too, but begin, end or have their middle at the same line. */
const isAligned = (one: Box, other: Box): boolean =>
  isNear(one.top, other.top) &&
  [0, 0.5, 1].some((share) => isNear(one.left + share * one.width, other.left + share * other.width));

const shared = (start: number, length: number, other: number, otherLength: number): number =>
  Math.max(0, Math.min(start + length, other + otherLength) - Math.max(start, other));

/** Whether half of the smaller one lies on the other. */
function overlaps(one: Box, other: Box): boolean {
  const common =
    shared(one.left, one.width, other.left, other.width) *
    shared(one.top, one.height, other.top, other.height);
  return common > 0.5 * Math.min(one.width * one.height, other.width * other.height);
}

const distance = (one: Box, other: Box): number =>
  Math.hypot(
    one.left - other.left + (one.width - other.width) / 2,
    one.top - other.top + (one.height - other.height) / 2,
  );

/** What an element says or shows. */
const CONTENT = ['text', 'src'] as const;

const saysTheSame = (one: ElementRecord, other: ElementRecord): boolean =>
  CONTENT.some((key) => Boolean(one[key]) && one[key] === other[key]);

const FIT = `${LOOKS}.fit`;
/** Where the words of a text that keeps to its place have room. */
const ROOM = ['left', 'top', 'width', 'height', FIT];

/**
 * Which changes go to the marked element on another page. Other words or another picture go only to where the same ones were:
 * whatever else is there stays, and so does the room that its own words have.
 */
export function changesFor(
  element: ElementRecord,
  before: ElementRecord,
  now: ElementRecord,
  changed: readonly ChangedField[],
): readonly ChangedField[] {
  if (CONTENT.every((key) => element[key] === before[key])) return changed;
  if (CONTENT.some((key) => changed.includes(key))) return [];
  if (!changed.includes(FIT)) return changed;
  const [was, is] = [before, now].map((one) => record(looksOf(one)['fit'])['size']);
  const own = was === is ? [...ROOM, 'fontSize'] : ROOM;
  return changed.filter((field) => !own.includes(field));
}

const IN_PLACE = 5;

/** How surely this is the marked element on another page; 0 when it is another one. */
function likeness(element: ElementRecord, before: ElementRecord, isAtSameLevel: boolean): number {
  if (!isSameKind(element, before)) return 0;
  const here = boxOf(element);
  const there = boxOf(before);
  const isTurnedAlike = Math.abs(numberOf(element.angle) - numberOf(before.angle)) <= 0.5;
  const isInPlace = isTurnedAlike && isAligned(here, there);
  const isSameSize = isNear(here.width, there.width) && isNear(here.height, there.height);
  if (saysTheSame(element, before)) return isInPlace ? IN_PLACE : 4;
  if (isInPlace && isSameSize) return 3;
  if (isInPlace && element.text) return 2;
  return isAtSameLevel && overlaps(here, there) ? 1 : 0;
}

/**
 * The marked element's counterpart on another page; -1 without one. It goes by what the elements are and by where they
 * lie. Their order in the stack, which changes as soon as one is brought to the front, only confirms a place. Of several that
 * are the same, such as the ornaments in the corners, each has its own. Words in a table are never those beside one.
 */
export function counterpart(
  elements: readonly ElementRecord[],
  { before, index, count, others }: ElementMark,
): number {
  const there = boxOf(before);
  const isInCell = isCellText(before, others);
  const isAnother = (element: ElementRecord): boolean =>
    others.some((other) => likeness(element, other, false) === IN_PLACE);
  const [best] = elements
    .map((element, at) => ({
      at,
      likeness: likeness(element, before, at === index && elements.length === count),
      away: distance(boxOf(element), there),
    }))
    .filter(({ at, likeness }) => likeness === IN_PLACE || (likeness > 0 && !isAnother(elements[at]!)))
    .filter(({ at }) => isCellText(elements[at]!, elements) === isInCell)
    .toSorted((one, other) => other.likeness - one.likeness || one.away - other.away);
  return best?.at ?? -1;
}

/** The elements with a copy of this one, and of the texts in its cells, at the same height in the stack. */
export function withCopy(
  elements: readonly ElementRecord[],
  element: ElementRecord,
  texts: readonly ElementRecord[],
  index: number,
): ElementRecord[] {
  const { clipPath: _mask, ...copy } = element;
  const copies = freshIds(structuredClone([copy as ElementRecord, ...texts]));
  return elements.toSpliced(index, 0, ...copies);
}
