import type { ListingPhoto } from './draft.ts';

/** Photos in the order in which buyers see them. */
export const inOrder = (rows: readonly ListingPhoto[]): ListingPhoto[] =>
  rows.toSorted((one, other) => one.rank - other.rank);

/** Photos with their places in this list, from 1. */
export const numbered = (rows: readonly ListingPhoto[]): ListingPhoto[] =>
  rows.map((row, index) => ({ ...row, rank: index + 1 }));
