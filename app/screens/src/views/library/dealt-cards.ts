import type { LibraryRow } from '@vantelle/host-bridge';

/** A design near the window, and the number of the card that shows it. */
export interface DealtCard {
  card: number;
  design: LibraryRow;
  /** Its place in the whole list. */
  index: number;
}

/**
 * Deals cards to the designs, which are in the list from `first` on. A design that has a card keeps it; the others take
 * those that have become free, because showing another design costs far less than building a card. Only the card at
 * `current` ends with its design: it may have the focus, which must not go to a design that nobody chose.
 */
export function dealCards(
  designs: readonly LibraryRow[],
  first: number,
  current: number,
  before: readonly DealtCard[] = [],
): DealtCard[] {
  const cards = new Map(before.map(({ design, card }) => [design.id, card]));
  const listed = new Set(designs.map(({ id }) => id));
  const free = before
    .filter(({ design, index }) => !listed.has(design.id) && index !== current)
    .map(({ card }) => card);
  let next = Math.max(-1, ...cards.values()) + 1;
  return designs.map((design, offset) => ({
    card: cards.get(design.id) ?? free.shift() ?? next++,
    design,
    index: first + offset,
  }));
}
