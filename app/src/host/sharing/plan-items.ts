import { isRecord, list, text, type ElementRecord } from '@vantelle/design-format';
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
import { problemOf, wearsMore } from './refusals.ts';
import { cutToLetters, type Placed } from './relations.ts';
import { ShareError } from './share-error.ts';

export interface PlannedItems {
  fields: PlannedField[];
  slots: PlannedSlot[];
  shapes: PlannedShape[];
}

const chosenAs = (kind: ItemKind, { selection }: Planning): SharedItem[] => {
  const { fields, slots, shapes, schema } = selection;
  const items = { text: fields, photo: slots, shape: schema === 'v2' ? [] : shapes }[kind];
  return distinct(
    items,
    (item) => item as SharedItem,
    (item) => item.elementId,
  );
};

/** Plans all that was chosen; fails with everything of it that customers can't change. */
export function planItems(planning: Planning): PlannedItems {
  const problems: string[] = [];
  const plan = <Item>(
    kind: ItemKind,
    make: (item: SharedItem, placed: Placed, planning: Planning) => Item,
  ): Item[] =>
    chosenAs(kind, planning).flatMap((item) => {
      const placed = planning.relations.byId.get(item.elementId);
      let reason = problemOf(kind, item.elementId, placed?.element, planning.relations);
      reason ??= placed ? problemHere(kind, placed, planning) : null;
      try {
        if (reason === null) return [make(item, placed!, planning)];
      } catch (failure) {
        if (!(failure instanceof ShareFormatError)) throw failure;
        reason = `a share cannot carry it (${failure.message})`;
      }
      problems.push(`${nameOf(item, placed?.element)}: ${reason}`);
      return [];
    });
  const items = {
    fields: plan('text', planField),
    slots: plan('photo', planSlot),
    shapes: plan('shape', planShape),
  };
  problems.push(...tooMany(items, planning));
  if (problems.length === 0) return items;
  throw new ShareError('selection', 'Some of what you chose cannot be personalized in a share.', problems);
}

const nameOf = ({ label }: SharedItem, element?: ElementRecord): string =>
  `“${label || text(element?.text).slice(0, 30) || text(element?.qtvName) || 'An item'}”`;

/** Why an item that could be changed can't be so in this link. */
function problemHere(kind: ItemKind, { element, page }: Placed, planning: Planning): string | null {
  const { sources, multiplier, pages, fonts } = planning;
  if (!sources.includes(page)) return 'its page is not being shared';
  if (kind === 'photo') {
    const texts = chosenAs('text', planning).flatMap(
      (item) => planning.relations.byId.get(item.elementId) ?? [],
    );
    const isCut = texts.some((placed) =>
      cutToLetters(placed.element, planning.relations).some((cut) => cut.element === element),
    );
    if (isCut) return 'it is cut to the letters of a text being personalized';
    return coverOnPage(slotBox(element, multiplier), pages[0]!) ? null : 'it is outside the page';
  }
  if (kind === 'shape') return null;
  if (fonts.isForbidden(fonts.idOf(element.fontFamily)))
    return 'its font may not be passed on (its licence) — use another one';
  return text(element.text).length > SHARE_LIMITS.fieldLength
    ? `it is longer than ${SHARE_LIMITS.fieldLength} letters`
    : null;
}

/** What is more than a phone's browser takes, in sentences. */
function tooMany({ fields, slots, shapes }: PlannedItems, { sources, fonts }: Planning): string[] {
  const { pages, fieldsPerPage, slotsPerPage, shapesPerPage, fonts: mostFonts } = SHARE_LIMITS;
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
  return counts
    .filter(({ count, most }) => count > most)
    .map(({ most, told }) => `This is too much for one share: ${told}, and the most is ${most}.`);
}

/** The elements that customers have in hand: the chosen ones, and what changes with them. */
export const elementIdsOf = ({ fields, slots, shapes }: PlannedItems): Set<string> =>
  new Set([
    ...[...fields, ...slots, ...shapes].map((item) => item.elementId),
    ...fields.flatMap(({ followers, overlay }) =>
      [...followers, ...(overlay ? [overlay] : [])].map((item) => item.elementId),
    ),
  ]);

/** What customers will miss of the chosen items, in sentences. */
export const notesFor = (planning: Planning): string[] =>
  (['text', 'photo', 'shape'] as const).flatMap((kind) =>
    chosenAs(kind, planning).flatMap((item) => {
      const { element } = planning.relations.byId.get(item.elementId)!;
      const lost = lostOf(kind, element, planning);
      return lost.length ? `${nameOf(item, element)}: ${lost.join(' and ')} will not be applied` : [];
    }),
  );

function lostOf(kind: ItemKind, element: ElementRecord, { selection }: Planning): string[] {
  const unknown = list(element.filters).filter((filter) => isRecord(filter) && !isKnownFilter(filter));
  const filters =
    selection.schema === 'v2'
      ? filtersFor(element, 1).skipped
      : unknown.map((filter) => filterName(filter as ElementRecord));
  const hasLooks = kind !== 'text' && (wearsMore(element) || (kind === 'photo' && element.shadow));
  return [
    ...(kind === 'photo' ? filters : []),
    ...(hasLooks ? ['some of its outlines, shadows and colours'] : []),
    ...(element.qtvLink ? ['its link'] : []),
  ];
}
