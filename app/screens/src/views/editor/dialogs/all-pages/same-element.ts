import { mongoObjectId, type ElementRecord } from '@vantelle/canvas-engine';
import { record } from '@vantelle/design-format';
import type { ElementMark } from '../../page/operations/element-marks.ts';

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

function isSamePlace(one: ElementRecord, other: ElementRecord): boolean {
  const placeOf = ({ left, top, width, height, scaleX, scaleY }: ElementRecord) => [
    ...[numberOf(left), numberOf(top), drawn(width, scaleX), drawn(height, scaleY)],
  ];
  const there = placeOf(other);
  const isNear = placeOf(one).every((value, index) => Math.abs(value - there[index]!) <= 1);
  return isNear && Math.abs(numberOf(one.angle) - numberOf(other.angle)) <= 0.5;
}

/** The marked element's counterpart on another page, by its place in the stack or else on the page; -1 without one. */
export function counterpart(
  elements: readonly ElementRecord[],
  { before, index, count }: ElementMark,
): number {
  const atPlace = elements.length === count ? elements[index] : undefined;
  if (atPlace && isSameKind(atPlace, before)) return index;
  return elements.findIndex((element) => isSameKind(element, before) && isSamePlace(element, before));
}

/** The elements with a copy of this one at the same height in the stack. */
export function withCopy(
  elements: readonly ElementRecord[],
  element: ElementRecord,
  index: number,
): ElementRecord[] {
  const { clipPath: _mask, ...copy } = structuredClone(element);
  return elements.toSpliced(index, 0, { ...copy, id: mongoObjectId() } as ElementRecord);
}
