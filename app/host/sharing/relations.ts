import {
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

/** What the elements of a page have to do with one another. Copied pages have the same ids: each page is its own world. */
export interface Relations {
  all: Placed[];
  byId: ReadonlyMap<string, Placed>;
  /** Ids that several elements have. */
  doubled: ReadonlySet<string>;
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

/** The relations on each page of a design. */
export const relationsOf = ({ pages }: DesignDocument): Relations[] =>
  pages.map((page, index) => relationsOn(list(page.elements).filter(isRecord) as ElementRecord[], index));

function relationsOn(elements: readonly ElementRecord[], page: number): Relations {
  const all = elements.map((element, index) => ({ element, page, index }));
  const ids = Map.groupBy(all, ({ element }) => elementId(element));
  const repeated = [...ids].filter(([, placed]) => placed.length > 1);
  const grouped = new Set<string>();
  const enter = (members: unknown): void => {
    for (const member of list(members).filter(isRecord)) {
      grouped.add(elementId(member as ElementRecord));
      enter(member.objects);
    }
  };
  for (const { objects } of elements) enter(objects);
  return {
    all,
    grouped,
    byId: new Map([...ids].map(([id, [first]]) => [id, first!])),
    doubled: new Set(repeated.map(([id]) => id)),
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
