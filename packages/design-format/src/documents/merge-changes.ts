import { isRecord, type UnknownRecord } from '../records.ts';

type Named = UnknownRecord & { id: string };

const isAlike = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** Whether each item of a list can be told from the others by its id, wherever it stands. */
const isNamedList = (list: unknown): list is Named[] =>
  Array.isArray(list) &&
  list.every((item) => isRecord(item) && typeof item.id === 'string') &&
  new Set(list.map(({ id }: Named) => id)).size === list.length;

const isRecordList = (list: unknown): list is UnknownRecord[] => Array.isArray(list) && list.every(isRecord);

/** Drawing an element adds what it lacked, which is no change of the person's. */
const isChanged = (before: Named, after: Named): boolean =>
  Object.keys(before).some((key) => !isAlike(before[key], after[key]));

const byId = (items: readonly Named[]): Map<string, Named> => new Map(items.map((item) => [item.id, item]));

/** The order that somebody has changed, with what only the other list holds behind its neighbour there. */
function joinedOrder(before: readonly Named[], theirs: readonly Named[], mine: readonly Named[]): string[] {
  const lists = [before, theirs, mine].map(byId);
  const sharedOrder = (list: readonly Named[]): string[] =>
    list.flatMap(({ id }) => (lists.every((ids) => ids.has(id)) ? [id] : []));
  const hasMoved = !isAlike(sharedOrder(mine), sharedOrder(before));
  const [lead, other] = hasMoved ? [mine, theirs] : [theirs, mine];
  const known = byId(lead);
  const followers = new Map<string | undefined, string>();
  other.forEach(({ id }, place) => {
    if (!known.has(id)) followers.set(other[place - 1]?.id, id);
  });
  const ids: string[] = [];
  for (const id of [undefined, ...known.keys()]) {
    if (id !== undefined) ids.push(id);
    for (let next = followers.get(id); next !== undefined; next = followers.get(next)) ids.push(next);
  }
  return ids;
}

const isPageList = (list: unknown): list is UnknownRecord[] =>
  isRecordList(list) && list.every(({ elements }) => Array.isArray(elements));

const idsOn = ({ elements }: UnknownRecord): unknown[] =>
  (elements as unknown[]).flatMap((element) => (isRecord(element) ? [element.id] : []));

const contentOf = ({ page_num: _number, ...content }: UnknownRecord): UnknownRecord => content;

/**
 * For each page the place of the one before that it was made of, if there is one: they are all alike, or share elements. Copies
 * of a page share their elements as well, so the pages that haven't changed are found first.
 */
function originsOf(
  pages: readonly UnknownRecord[],
  before: readonly UnknownRecord[],
): (number | undefined)[] {
  const textOf = (page: UnknownRecord): string => JSON.stringify(contentOf(page));
  const [now, then] = [pages.map(textOf), before.map(textOf)];
  const ids = pages.map((page) => new Set(idsOn(page)));
  const ways: ((place: number, at: number) => boolean)[] = [
    (place, at) => place === at && now[place] === then[at],
    (place, at) => now[place] === then[at],
    (place, at) => idsOn(before[at]!).some((id) => ids[place]!.has(id)),
  ];
  const free = new Set(before.keys());
  const origins = pages.map((): number | undefined => undefined);
  for (const isSame of ways)
    for (const place of pages.keys()) {
      const origin = (origins[place] ??= [...free].find((at) => isSame(place, at)));
      if (origin !== undefined) free.delete(origin);
    }
  return origins;
}

/** Whether a page stands in the place of another one, though there may be as many as before. */
const hasShifted = (pages: readonly UnknownRecord[], before: readonly UnknownRecord[]): boolean =>
  originsOf(pages, before).some((origin, place) => (origin ?? place) !== place);

/** Names pages after those before that they were made of. */
const namedPages = (
  pages: readonly UnknownRecord[],
  before: readonly UnknownRecord[],
  side: string,
): Named[] =>
  originsOf(pages, before).map((origin, place) => ({
    ...contentOf(pages[place]!),
    id: origin === undefined ? `${side}${place}` : String(origin),
  }));

/** What two have made of one design. */
export interface Merged {
  design: unknown;
  /** Both have changed the same thing, each in its own way. */
  clashes: boolean;
}

/**
 * Puts the changes of two together, be they people or tabs, each made of the design as it was before. Where both have changed the same thing,
 * `prefersMine` tells whose stays. What one has changed stays, though the other has deleted it.
 */
export function mergeChanges(before: unknown, theirs: unknown, mine: unknown, prefersMine = true): Merged {
  let clashes = false;

  const mergeRecords = (was: UnknownRecord, there: UnknownRecord, here: UnknownRecord): UnknownRecord => {
    const keys = new Set([...Object.keys(here), ...Object.keys(there)]);
    const entries = [...keys].map((key) => [key, merge(was[key], there[key], here[key])] as const);
    return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
  };

  const mergeLists = (was: Named[], there: Named[], here: Named[]): unknown[] => {
    const old = byId(was);
    const other = byId(there);
    const own = byId(here);
    return joinedOrder(was, there, here).flatMap((id) => {
      const then = old.get(id);
      const one = other.get(id);
      const two = own.get(id);
      if (one && two) return [merge(then, one, two)];
      const only = (one ?? two)!;
      return !then || isChanged(then, only) ? [only] : [];
    });
  };

  /** Pages have no names of their own, and one of the two has other ones. */
  const mergePages = (was: UnknownRecord[], there: UnknownRecord[], here: UnknownRecord[]): unknown[] => {
    const old = namedPages(was, was, 'before');
    const other = namedPages(there, was, 'there');
    const own = namedPages(here, was, 'here');
    return mergeLists(old, other, own).map((page, place) => {
      const { id: _name, ...content } = page as Named;
      return { page_num: place + 1, ...content };
    });
  };

  const merge = (was: unknown, there: unknown, here: unknown): unknown => {
    if (isAlike(there, here) || isAlike(was, there)) return here;
    if (isAlike(was, here)) return there;
    if (isRecord(there) && isRecord(here)) return mergeRecords(isRecord(was) ? was : {}, there, here);
    if (isNamedList(was) && isNamedList(there) && isNamedList(here)) return mergeLists(was, there, here);
    if (isPageList(was) && isPageList(there) && isPageList(here))
      if ([there, here].some((pages) => pages.length !== was.length || hasShifted(pages, was)))
        return mergePages(was, there, here);
    if (isRecordList(was) && isRecordList(there) && isRecordList(here))
      if (was.length === there.length && was.length === here.length)
        return here.map((item, place) => mergeRecords(was[place]!, there[place]!, item));
    clashes = true;
    return prefersMine ? here : there;
  };

  return { design: merge(before, theirs, mine), clashes };
}
