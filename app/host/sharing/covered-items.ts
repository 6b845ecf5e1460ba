import type { ElementRecord } from '@vantelle/design-format';
import { drawAlone, drawEach, type Drawing } from './cut-out.ts';
import { boxOf, coverOnPage, scaled, type Cover } from './geometry.ts';
import { overlap } from './pictures.ts';
import { elementsInHand, nameOf } from './plan-items.ts';
import { elementId } from './relations.ts';

const touch = (one: Cover, other: Cover): boolean =>
  one.x < other.x + other.w &&
  other.x < one.x + one.w &&
  one.y < other.y + other.h &&
  other.y < one.y + one.h;

interface Covered {
  /** The shared page, counted from 0. */
  page: number;
  label: string;
  element: ElementRecord;
  /** What lies over the element, at least by its box. */
  above: ElementRecord[];
  cover: Cover;
}

/** The chosen items that something may cover which isn't in the hands of customers. */
function itemsBelow({ plan, document }: Drawing): Covered[] {
  return [...plan.fields, ...plan.slots, ...plan.shapes].flatMap((item) => {
    const { sourcePage, page, label } = item;
    const coverOf = (element: ElementRecord) =>
      coverOnPage(scaled(boxOf(element), plan.multiplier), plan.pages[page]!);
    const { elements } = document.pages[sourcePage]!;
    const place = elements.findIndex((element) => elementId(element) === item.elementId);
    const element = elements[place]!;
    const cover = coverOf(element);
    const inHand = elementsInHand(plan, sourcePage);
    const above = elements.slice(place + 1).filter((other) => {
      if (inHand.has(elementId(other))) return false;
      // Texts that were never on the board have no height: whoever draws them will see.
      const covered = coverOf(other);
      return cover && (!covered || touch(cover, covered));
    });
    return cover && above.length ? [{ page, label, element, above, cover }] : [];
  });
}

/** What the person should know of items that something covers: customers have them above all that stays as it is. */
export async function coveredNotes(drawing: Drawing): Promise<string[]> {
  const notes = await drawEach(drawing, itemsBelow(drawing), async (page, item) => {
    const draw = (elements: ElementRecord[]) => drawAlone(page, drawing, item.page, elements, item.cover);
    const isCovered = overlap(await draw([item.element]), await draw(item.above));
    return isCovered ? `${nameOf(item, item.element)} will lie above what covers it in the design.` : null;
  });
  return notes.filter((note) => note !== null);
}
