import { withFields, type Page } from '@vantelle/design-format';
import type { OpenDocument } from '../../../services/open-work/design-store.ts';
import { pageId } from '../../../services/open-work/page-ids.ts';
import { renumber, resizePages, type PixelSize } from '../../../services/open-work/page-edits.ts';

/** A design at one moment, with the id of its open page. */
export interface DesignThen {
  document: OpenDocument;
  open: string;
}

/** What a change of a design has replaced, and nothing else of it. */
export interface DesignChange {
  /** Fields of the design as they were; undefined where there was none. */
  fields: Readonly<Record<string, unknown>>;
  /** The same for its pages: all of a page that has gone, null for one that wasn't there. */
  pages: ReadonlyMap<string, Partial<Page> | null>;
  /** All pages in their order then, and those that have come, gone or moved since. */
  order: readonly string[];
  placed: readonly string[];
  /** The design's size then, which the pages' content fits. */
  size: PixelSize;
  /** The page that was open before the change, and the one afterwards. */
  open: string;
  next: string;
}

/** They have ways of their own: the library knows the name, and buyers' questions are written beside the shop. */
const NO_PART = new Set(['pages', 'id', 'name', 'variables']);
const CONTENT = ['elements', 'background', 'backgroundImage'] as const;

const idsOf = ({ pages }: OpenDocument): string[] => pages.map(pageId);

const differing = (was: object, is: object): string[] =>
  [...new Set([...Object.keys(was), ...Object.keys(is)])].filter(
    (key) => was[key as keyof object] !== is[key as keyof object],
  );

const pick = (from: object, keys: readonly string[]): Record<string, unknown> =>
  Object.fromEntries(keys.map((key) => [key, from[key as keyof object]]));

function fieldsThen(was: OpenDocument, is: OpenDocument): Record<string, unknown> {
  const isOther = (key: string): boolean => JSON.stringify(was[key]) !== JSON.stringify(is[key]);
  return pick(
    was,
    differing(was, is).filter((key) => !NO_PART.has(key) && isOther(key)),
  );
}

/** What a page had that has another value now; its content goes together. Null when nothing differs. */
function pageThen(was: Page, is: Page): Partial<Page> | null {
  const keys = differing(was, is).filter((key) => key !== 'page_num');
  const isOther = CONTENT.some((key) => keys.includes(key));
  return keys.length ? pick(was, [...new Set([...keys, ...(isOther ? CONTENT : [])])]) : null;
}

/** The pages that have come, gone or moved between two orders. */
function placedBetween(was: readonly string[], is: readonly string[]): string[] {
  const before = new Set(was);
  const after = new Set(is);
  const comeOrGone = [...was.filter((id) => !after.has(id)), ...is.filter((id) => !before.has(id))];
  const stayed = was.filter((id) => after.has(id));
  const stay = is.filter((id) => before.has(id));
  if (stayed.join() === stay.join()) return comeOrGone;
  const without = (ids: readonly string[], one: string): string => ids.filter((id) => id !== one).join();
  const moved = stayed.find((id) => without(stayed, id) === without(stay, id));
  return [...comeOrGone, ...(moved === undefined ? stayed : [moved])];
}

/** How a design gets back from one moment to the one before; null when nothing has changed that could be taken back. */
export function wayBack(was: DesignThen, is: DesignThen): DesignChange | null {
  const now = new Map(is.document.pages.map((page) => [pageId(page), page]));
  const pages = new Map<string, Partial<Page> | null>();
  for (const page of was.document.pages) {
    const present = now.get(pageId(page));
    const then = present ? pageThen(page, present) : page;
    if (then) pages.set(pageId(page), then);
    now.delete(pageId(page));
  }
  for (const id of now.keys()) pages.set(id, null);
  const fields = fieldsThen(was.document, is.document);
  const order = idsOf(was.document);
  const placed = placedBetween(order, idsOf(is.document));
  if (!pages.size && !placed.length && !Object.keys(fields).length) return null;
  const { width, height } = was.document;
  return { fields, pages, order, placed, size: { width, height }, open: was.open, next: is.open };
}

/** The page that a change was about; null when it was about the design. */
export function pageOf({ fields, pages, placed }: DesignChange): string | null {
  const [page, ...others] = new Set([...pages.keys(), ...placed]);
  if (page === undefined || others.length || Object.keys(fields).length) return null;
  // One that has gone can't take it back, and the order is the design's.
  const isThere = placed.length ? pages.get(page) === null : true;
  return isThere ? page : null;
}

export const isResize = ({ fields }: DesignChange): boolean =>
  ['width', 'height', 'print', 'screen'].some((field) => field in fields);

/** Pages whose place has changed go back to where they stood among the others. */
function orderBack(present: readonly string[], { order, placed }: DesignChange): string[] {
  const next = present.filter((id) => !placed.includes(id));
  order.forEach((id, place) => {
    if (!placed.includes(id)) return;
    const before = order.slice(0, place).findLast((other) => next.includes(other));
    next.splice(before === undefined ? 0 : next.indexOf(before) + 1, 0, id);
  });
  return next;
}

function fitted(page: Page, from: PixelSize, to: PixelSize): Page {
  const fits = from.width === to.width && from.height === to.height;
  return fits ? page : resizePages([page], from, to, true)[0]!;
}

/** The design with what a change has replaced. Whatever else was done since stays, as later pages do. */
export function putBack({ document, open }: DesignThen, change: DesignChange): DesignThen {
  const present = new Map(document.pages.map((page) => [pageId(page), page]));
  const order = orderBack([...present.keys()], change);
  const design = withFields(document, change.fields);
  const pages = order.map((id) => {
    const then = change.pages.get(id);
    const page = withFields((present.get(id) ?? {}) as Page, then ?? {});
    return fitted(page, then?.elements ? change.size : document, design);
  });
  const wanted = open === change.next ? change.open : open;
  const before = [...present.keys()].slice(0, idsOf(document).indexOf(open));
  const near = before.findLast((id) => order.includes(id)) ?? order[0]!;
  return {
    document: { ...design, pages: renumber(pages) },
    open: order.includes(wanted) ? wanted : near,
  };
}
