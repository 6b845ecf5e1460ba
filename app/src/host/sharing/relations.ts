import {
  elements,
  isRecord,
  list,
  record,
  text,
  type DesignDocument,
  type ElementRecord,
} from '@vantelle/design-format';

/** An element that stands on a page itself, not in a group. */
export interface Placed {
  element: ElementRecord;
  /** Counted from 0, as its place on the page; what comes later lies above. */
  page: number;
  index: number;
}

/** What the elements of a design have to do with one another. */
export interface Relations {
  all: Placed[];
  byId: ReadonlyMap<string, Placed>;
  /** Ids of what stands in groups. */
  grouped: ReadonlySet<string>;
  /** Texts that repeat the words of another, by its id. */
  followers: ReadonlyMap<string, Placed[]>;
  /** What is cut to the letters of a text, or to another mask, by the id of that. */
  cutTo: ReadonlyMap<string, Placed[]>;
}

/** An id as text, empty when there is none. */
export const named = (id: unknown): string => (typeof id === 'number' ? String(id) : text(id));

export const elementId = ({ id, qtvElementId }: ElementRecord): string => named(id) || named(qtvElementId);

export function relationsOf(document: DesignDocument): Relations {
  const all = document.pages.flatMap((content, page) =>
    (list(content.elements) as ElementRecord[])
      .map((element, index) => ({ element, page, index }))
      .filter(({ element }) => isRecord(element)),
  );
  const own = new Set(all.map(({ element }) => element));
  const members = elements(document).filter((element) => !own.has(element));
  const grouped = new Set(members.map(elementId));
  return {
    ...{ all, grouped },
    // Of elements with the same id, the first counts.
    byId: new Map(all.toReversed().map((placed) => [elementId(placed.element), placed])),
    followers: Map.groupBy(all, ({ element }) => named(element.qtvFlowObjectId)),
    cutTo: Map.groupBy(all, ({ element }) => named(record(element.clipPath).id)),
  };
}

/** The texts that change with this one. */
export const followersOf = ({ id }: ElementRecord, { followers }: Relations): Placed[] =>
  (named(id) && followers.get(named(id))) || [];

/** What is cut to a text's letters. */
export const cutToLetters = ({ id, qtvElementId }: ElementRecord, { cutTo }: Relations): Placed[] =>
  [...new Set([named(id), named(qtvElementId)])].flatMap((key) => (key && cutTo.get(key)) || []);
