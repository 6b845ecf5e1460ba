/*
 * Turns what was chosen into planned texts, pictures and shapes, or fails with the reasons
 * gathered along the way. Each chosen item is looked up on the shared pages, checked there for
 * problems, and only then handed to the planner of its kind. Planning also fills the shared list
 * of fonts, so the totals are counted after the three kinds are done. The chosen items, with their
 * followers and overlays, can then be asked for by design page, and a separate pass over the same
 * choice lists what customers will miss.
 */
import { isRecord, list, record, text, type ElementRecord } from '@vantelle/design-format';
import { distinct } from '@vantelle/design-format/record-fields';
import { SHARE_LIMITS } from '@vantelle/design-format/share/limits';
import type { ItemKind } from '@vantelle/design-format/share/share-permissions';
import { ShareFormatError } from '@vantelle/design-format/share/share-values';
import type { SharedItem } from '@vantelle/design-format/share/types';
import { isKnownFilter } from './customer-element.ts';
import { coverOnPage } from './geometry.ts';
import { filterName, filtersFor } from './photo-filters.ts';
import {
  planShape,
  planSlot,
  slotBox,
  type PlannedField,
  type PlannedShape,
  type PlannedSlot,
  type Planning,
} from './plan-fields.ts';
import { planField } from './plan-text.ts';
import { missingReason, problemOf, wearsMore } from './refusals.ts';
import { cutToLetters, type Placed } from './relations.ts';
import { cannotShare } from './share-error.ts';

/**
 * An entry stands for one element on one shared page, so an item that is chosen once but stands on
 * two shared pages gives two entries.
 */
export interface PlannedItems {
  fields: PlannedField[];
  slots: PlannedSlot[];
  shapes: PlannedShape[];
}

/**
 * The second version gets an empty list of shapes, so no later step has to ask about it. Entries
 * are told apart by elementId within one kind; the same element chosen as two kinds stays in both
 * lists.
 */
const chosenAs = (kind: ItemKind, { selection }: Planning): SharedItem[] => {
  const { fields, slots, shapes, schema } = selection;
  const items = { text: fields, photo: slots, shape: schema === 'v2' ? [] : shapes }[kind];
  return distinct(
    items,
    (item) => item as SharedItem,
    (item) => item.elementId,
  );
};

/** Where an element stands on the shared pages. A copied page has the same elements: what was chosen counts for all. */
export const placesOf = (
  id: string,
  { relations, sources }: Pick<Planning, 'relations' | 'sources'>,
): Placed[] => sources.flatMap((source) => relations[source]!.byId.get(id) ?? []);

type Make<Item> = (item: SharedItem, placed: Placed, planning: Planning) => Item;

/** Plans all that was chosen; fails with everything of it that customers can't change. */
export function planItems(planning: Planning): PlannedItems {
  // A set, because an element on two copied pages can give the same sentence twice, and it should
  // be told once.
  const problems = new Set<string>();
  const plan = <Item extends object>(kind: ItemKind, make: Make<Item>): Item[] =>
    chosenAs(kind, planning).flatMap((item) => {
      const places = placesOf(item.elementId, planning);
      // An item without a place gives an empty list below, so this sentence is its only trace.
      if (places.length === 0) problems.add(`${nameOf(item)}: ${absentReason(item.elementId, planning)}`);
      return places.flatMap((placed) => {
        // The planner runs only when no problem was found here. A string stands for a reason and
        // an object for a plan, which is why the items have to be objects.
        const made = problemHere(kind, placed, planning) ?? carried(() => make(item, placed, planning));
        if (typeof made !== 'string') return [made];
        problems.add(`${nameOf(item, placed.element)}: ${made}`);
        return [];
      });
    });
  // The order matters: fonts get their keys f1, f2 and so on when they are first taken, so those
  // of texts are numbered before those of picture masks.
  const items = {
    fields: plan('text', planField),
    slots: plan('photo', planSlot),
    shapes: plan('shape', planShape),
  };
  // Counted after planning, because the planners put the fonts into the list that is counted.
  // Refused items are not in these counts.
  const all = [...problems, ...tooMany(items, planning)];
  if (all.length === 0) return items;
  throw cannotShare(...all);
}

/** What was planned, or why the reader behind the link would refuse it. */
function carried<Item>(make: () => Item): Item | string {
  try {
    return make();
  } catch (failure) {
    // Only a refusal by the format becomes a sentence; any other failure is thrown on, so that a
    // programming error isn't told as a problem of the design.
    if (failure instanceof ShareFormatError) return `a share cannot carry it (${failure.message})`;
    throw failure;
  }
}

/** What sentences call an item. */
export const nameOf = ({ label }: Pick<SharedItem, 'label'>, element?: ElementRecord): string =>
  `“${label || text(element?.text).slice(0, 30) || text(element?.qtvName) || 'An item'}”`;

/**
 * Looks through all pages of the design, not just the shared ones, to tell an element that was
 * left behind from one that can't be found by its id.
 */
const absentReason = (id: string, { relations }: Planning): string =>
  relations.some(({ byId }) => byId.has(id)) ? 'its page is not being shared' : missingReason(id, relations);

/** Why customers can't change an element in this link. */
function problemHere(kind: ItemKind, { element, page }: Placed, planning: Planning): string | null {
  const { multiplier, pages, fonts, selection } = planning;
  const relations = planning.relations[page]!;
  const problem = problemOf(kind, element, relations);
  if (problem !== null || kind === 'shape') return problem;
  if (kind === 'photo') {
    // Looks at the chosen texts on this page only. A picture cut to one of them is already planned
    // as that text's overlay, and as a slot it would be in hand twice.
    const texts = chosenAs('text', planning).flatMap((item) => relations.byId.get(item.elementId) ?? []);
    if (
      texts.some((placed) => cutToLetters(placed.element, relations).some((cut) => cut.element === element))
    )
      return 'it is cut to the letters of a text being personalized';
    // planSlot takes the cover as given, without asking whether there is one, so a picture that
    // misses the page has to be stopped before it.
    if (!coverOnPage(slotBox(element, multiplier), pages[0]!)) return 'it is outside the page';
    // The second version carries no mask in the look of a photo and takes no font for it, so the
    // font checks don't apply.
    if (selection.schema === 'v2') return null;
  }
  // The letters of a photo are those of its mask. A system font gives null, which passes both font
  // checks.
  const letters = kind === 'photo' ? record(element.clipPath) : element;
  const font = fonts.idOf(letters.fontFamily);
  if (fonts.isForbidden(font)) return 'its font may not be passed on (its licence) — use another one';
  if (fonts.isLarge(font)) return 'its font is too large for a phone to load — use another one';
  const { fieldLength } = SHARE_LIMITS;
  return text(element.text).length > fieldLength ? `it is longer than ${fieldLength} letters` : null;
}

/** What is more than a phone's browser takes, in sentences. */
function tooMany({ fields, slots, shapes }: PlannedItems, { sources, fonts }: Planning): string[] {
  const { pages, fieldsPerPage, slotsPerPage, shapesPerPage, fonts: mostFonts } = SHARE_LIMITS;
  // Items carry their position among the shared pages, but sentences use the page number of the
  // design: with sources 2 and 4, the second shared page is called page 5.
  const onPages = (items: readonly { page: number }[], most: number, called: string) =>
    sources.map((source, index) => {
      const count = items.filter(({ page }) => page === index).length;
      return { count, most, told: `page ${source + 1} has ${count} ${called}` };
    });
  const counts = [
    { count: sources.length, most: pages, told: `it would have ${sources.length} pages` },
    { count: fonts.fonts.length, most: mostFonts, told: `its texts have ${fonts.fonts.length} fonts` },
    ...onPages(fields, fieldsPerPage, 'texts to change'),
    ...onPages(slots, slotsPerPage, 'pictures to change'),
    ...onPages(shapes, shapesPerPage, 'shapes to change'),
  ];
  // A count equal to the limit passes: 6 pages are fine where the most is 6, and 7 are told.
  return counts
    .filter(({ count, most }) => count > most)
    .map(({ most, told }) => `This is too much for one share: ${told}, and the most is ${most}.`);
}

/** The elements of a design's page that customers have in hand: the chosen ones, and what changes with them. */
export function elementsInHand({ fields, slots, shapes }: PlannedItems, source: number): Set<string> {
  // Compares the page of the design, not the position among shared pages. Followers and overlays
  // are looked up on the page of their text, so its sourcePage holds for them too.
  const chosen = [...fields, ...slots, ...shapes].filter(({ sourcePage }) => sourcePage === source);
  const others = fields
    .filter(({ sourcePage }) => sourcePage === source)
    .flatMap(({ followers, overlay }) => [...followers, ...(overlay ? [overlay] : [])]);
  return new Set([...chosen, ...others].map(({ elementId }) => elementId));
}

/** What customers will miss of the chosen items, in sentences. */
export function notesFor(planning: Planning): string[] {
  const notes = (['text', 'photo', 'shape'] as const).flatMap((kind) =>
    chosenAs(kind, planning).flatMap((item) =>
      placesOf(item.elementId, planning).flatMap(({ element }) => {
        const lost = lostOf(kind, element, planning);
        return lost.length ? `${nameOf(item, element)}: ${lost.join(' and ')} will not be applied` : [];
      }),
    ),
  );
  // Copied pages repeat the same sentence for an element, and the set keeps one of them.
  return [...new Set(notes)];
}

function lostOf(kind: ItemKind, element: ElementRecord, { selection }: Planning): string[] {
  // From the third version on, a photo takes over the filters that the canvas engine knows, so
  // just the unknown ones are lost. In the second version the look is empty, and what filtersFor
  // skips is lost instead.
  const unknown = list(element.filters).filter((filter) => isRecord(filter) && !isKnownFilter(filter));
  const filters =
    selection.schema === 'v2'
      ? filtersFor(element, 1).skipped
      : unknown.map((filter) => filterName(filter as ElementRecord));
  // Texts are left out here, because planField carries their outline and shadow itself. A plain
  // shadow counts as lost for photos, but not for shapes.
  const hasLooks = kind !== 'text' && (wearsMore(element) || (kind === 'photo' && element.shadow));
  return [
    ...(kind === 'photo' ? filters : []),
    ...(hasLooks ? ['some of its outlines, shadows and colours'] : []),
    ...(element.qtvLink ? ['its link'] : []),
  ];
}
