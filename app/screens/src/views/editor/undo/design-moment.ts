import { withFields, type Page } from '@vantelle/design-format';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { isSameSize, renumber, resizePage, type PixelSize } from '../../../services/open-work/page-edits.ts';
import { pageId } from '../../../services/open-work/page-ids.ts';
import {
  DESIGN,
  isSamePage,
  pagesById,
  pick,
  replacedParts,
  type Parts,
  type Values,
} from './design-parts.ts';

/** A design with the id of its open page. */
export interface DesignThen {
  document: OpenDocument;
  open: string;
}

/** The same with what only its history knows. */
export interface DesignMoment extends DesignThen {
  /** All pages that there were, in their order; those that have gone where they stood. */
  places: readonly string[];
}

export const idsOf = ({ pages }: OpenDocument): string[] => pages.map(pageId);

/** The first list, with what only the second has behind whatever stood before it there. */
function joined(first: readonly string[], second: readonly string[]): readonly string[] {
  const all = [...first];
  const known = new Set(first);
  second.forEach((id, place) => {
    if (!known.has(id)) all.splice(all.indexOf(second[place - 1]!) + 1, 0, id);
  });
  return all;
}

/** Whether the pages that are in both lists have the same order there. */
function isSameOrder(one: readonly string[], other: readonly string[]): boolean {
  const [first, second] = [new Set(one), new Set(other)];
  return one.filter((id) => second.has(id)).join() === other.filter((id) => first.has(id)).join();
}

/** A design as it is after the moment before. */
export function momentAfter(was: DesignMoment | null, { document, open }: DesignThen): DesignMoment {
  if (was?.document === document) return { ...was, open };
  return { document, open, places: joined(idsOf(document), was?.places ?? []) };
}

/** What has changed between two moments, as it was; the design's part has the pages' places when they were moved. */
export function partsBetween(was: DesignMoment, is: DesignMoment): Parts {
  const parts = replacedParts(was.document, is.document);
  return isSameOrder(idsOf(is.document), was.places)
    ? parts
    : new Map(parts).set(DESIGN, { ...parts.get(DESIGN), pages: was.places });
}

/** Pages on which nothing has changed but that they fit the design's new size. */
export function fittedBetween(was: DesignMoment, is: DesignMoment): Set<string> {
  const after = pagesById(is.document);
  const before = isSameSize(was.document, is.document)
    ? []
    : was.document.pages.filter((page) => after.has(pageId(page)));
  const fitted = before.map((page) => resizePage(page, was.document, is.document));
  return new Set(fitted.filter((page) => isSamePage(page, after.get(pageId(page))!)).map(pageId));
}

/** These parts as they are now. */
export function partsNow({ document, places }: DesignMoment, parts: Parts): Parts {
  const present = pagesById(document);
  const now = (id: string, then: Values | null): Values | null => {
    const whole = id === DESIGN ? { ...document, pages: places } : present.get(id);
    return whole && then ? pick(whole, Object.keys(then)) : ((whole as Values | undefined) ?? null);
  };
  return new Map(Array.from(parts, ([id, then]) => [id, now(id, then)]));
}

/**
 * The design with these parts of an earlier moment, whose pages had that size. What else was done on pages stays, and fits the size
 * that the design has then. `open`: the page that is open if it is there; otherwise one near the open one is.
 */
export function withParts(now: DesignMoment, parts: Parts, partsSize: PixelSize, open: string): DesignMoment {
  const { pages: order, ...fields } = parts.get(DESIGN) ?? {};
  const size = 'width' in fields || 'height' in fields ? partsSize : now.document;
  const places = order ? joined(order as string[], now.places) : now.places;
  const present = pagesById(now.document);
  const pages = places.flatMap((id) => {
    const [page, values] = [present.get(id), parts.get(id)];
    if (values === undefined) return page ? resizePage(page, now.document, size) : [];
    if (values === null) return [];
    const then = withFields((page ?? {}) as Page, values);
    return resizePage(then, 'elements' in values ? partsSize : now.document, size);
  });
  const ids = pages.map(pageId);
  const before = idsOf(now.document);
  const near = before.slice(0, before.indexOf(now.open)).findLast((id) => ids.includes(id)) ?? ids[0]!;
  const document = { ...withFields(now.document, fields), pages: renumber(pages) };
  return { document, open: ids.includes(open) ? open : near, places };
}
