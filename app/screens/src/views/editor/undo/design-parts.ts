import { isRecord, TRANSIENT_KEYS, type Page } from '@vantelle/design-format';
import { mergeChanges } from '@vantelle/design-format/documents/merge-changes';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { pageId } from '../../../services/open-work/page-ids.ts';

/** Values of a page, or of the design around its pages, by name; undefined where there is none. */
export type Values = Readonly<Record<string, unknown>>;

/** Parts of a design: its pages by their ids, and what is around them as `DESIGN`. Null stands for a page that isn't there. */
export type Parts = ReadonlyMap<string, Values | null>;

export const DESIGN = '';

/** They have ways of their own: the library knows the name, and buyers' questions are written beside the shop. */
const NO_PART = new Set(['pages', 'id', 'name', 'variables', 'page_num']);
/** What the library writes of a design by itself, when it opens or stores it. That is no change, but goes along with one. */
const BY_LIBRARY = new Set<string>([...TRANSIENT_KEYS, 'fonts', 'formatVersion']);
/** What lies on a page goes together: it fits the same size. */
export const CONTENT = ['elements', 'background', 'backgroundImage'];

export const pagesById = ({ pages }: OpenDocument): Map<string, Page> =>
  new Map(pages.map((page) => [pageId(page), page]));

export const pick = (from: object, keys: Iterable<string>): Values =>
  Object.fromEntries(Array.from(keys, (key) => [key, from[key as keyof object]]));

/** Whether two plain values say the same. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (typeof one !== 'object' || typeof other !== 'object' || !one || !other) return false;
  const keys = Object.keys(one) as (keyof object)[];
  return keys.length === Object.keys(other).length && keys.every((key) => isEqual(one[key], other[key]));
}

/** A value with the parts of an older one wherever both say the same, so that memory holds them once. */
export function sharing<Value>(value: Value, older: unknown): Value {
  if (isEqual(value, older)) return older as Value;
  if (!isRecord(value) || !isRecord(older)) return value;
  const own = Object.entries(value).map(([key, part]) => [key, sharing(part, older[key])]);
  return Object.fromEntries(own) as Value;
}

/** What a page or a design had that is otherwise now. */
export function replacedValues(was: object, is: object): Values {
  const keys = [...new Set([...Object.keys(was), ...Object.keys(is)])].filter(
    (key) => !NO_PART.has(key) && !isEqual(was[key as keyof object], is[key as keyof object]),
  );
  return pick(was, CONTENT.some((key) => keys.includes(key)) ? new Set([...keys, ...CONTENT]) : keys);
}

export const isSamePage = (one: Page, other: Page): boolean =>
  one === other || !Object.keys(replacedValues(one, other)).length;

/** What a design had around its pages that is otherwise now. */
export function replacedAround(was: OpenDocument, is: OpenDocument): Values {
  const values = replacedValues(was, is);
  return Object.keys(values).every((key) => BY_LIBRARY.has(key)) ? {} : values;
}

/** The parts of a design that are otherwise now, as they were. */
export function replacedParts(was: OpenDocument, is: OpenDocument): Parts {
  const parts = new Map<string, Values | null>([[DESIGN, replacedAround(was, is)]]);
  const present = pagesById(is);
  for (const page of was.pages) {
    const now = present.get(pageId(page));
    if (now !== page) parts.set(pageId(page), now ? replacedValues(page, now) : page);
    present.delete(pageId(page));
  }
  for (const id of present.keys()) parts.set(id, null);
  return new Map([...parts].filter(([, values]) => !values || Object.keys(values).length));
}

/** Parts of a design, together with what has changed on the same pages between two moments. */
export function partsBeside(parts: Parts, was: OpenDocument, is: OpenDocument): Parts {
  const [before, after] = [pagesById(was), pagesById(is)];
  const beside = (id: string, values: Values | null): Values | null => {
    const [then, now] = [before.get(id), after.get(id)];
    if (!values || !then || !now || then === now) return values;
    const keys = Object.keys(values);
    return mergeChanges(pick(then, keys), pick(now, keys), values).design as Values;
  };
  return new Map(Array.from(parts, ([id, values]) => [id, beside(id, values)]));
}

/** Characters of a value beyond those that it shares with the present one. */
export function lengthBeyond(value: unknown, present: unknown): number {
  if (value === present) return 0;
  if (typeof value === 'string') return value.length;
  if (typeof value !== 'object' || value === null) return 1;
  const others = (present ?? {}) as Values;
  return Object.entries(value).reduce(
    (sum, [key, own]) => sum + key.length + lengthBeyond(own, others[key]),
    0,
  );
}

/** The same for a part of a design; elements are compared with themselves, wherever they lie by now. */
export function lengthOfPart(was: Values | null, is: Values | null | undefined): number {
  const { elements, ...others } = (was ?? {}) as Partial<Page>;
  const present = new Map(((is as Partial<Page>)?.elements ?? []).map((element) => [element['id'], element]));
  const lengths = (elements ?? []).map((element) => lengthBeyond(element, present.get(element['id'])));
  return lengths.reduce((sum, length) => sum + length, lengthBeyond(others, is));
}
