import type { ListingPhoto } from './draft.ts';

/** Photos in the order in which buyers see them. */
export const inOrder = (rows: readonly ListingPhoto[]): ListingPhoto[] =>
  rows.toSorted((one, other) => one.rank - other.rank);

/** Photos with their places in this list, from 1. */
export const numbered = (rows: readonly ListingPhoto[]): ListingPhoto[] =>
  rows.map((row, index) => ({ ...row, rank: index + 1 }));

/** New rows in the order and with the choices of the earlier ones; what is new comes last. */
export function alikeRows(rows: readonly ListingPhoto[], before: readonly ListingPhoto[]): ListingPhoto[] {
  const fresh = new Map(rows.map((row) => [row.name, row]));
  const kept = inOrder(before).filter(({ name }) => fresh.has(name));
  const known = new Set(kept.map(({ name }) => name));
  return numbered([...kept, ...inOrder(rows).filter(({ name }) => !known.has(name))]);
}
