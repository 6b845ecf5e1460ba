import type { ListingPhoto } from '@vantelle/selling/listing/draft';
import { inOrder, numbered } from '@vantelle/selling/listing/photo-order';

/** Two photos in each other's place; the others stay where they are. */
export function movedPhoto(rows: readonly ListingPhoto[], name: string, neighbour: string): ListingPhoto[] {
  const ordered = inOrder(rows);
  const [from, to] = [name, neighbour].map((one) => ordered.findIndex((row) => row.name === one)) as [
    number,
    number,
  ];
  if (from < 0 || to < 0) return ordered;
  return numbered(ordered.with(from, ordered[to]!).with(to, ordered[from]!));
}

/** The rows with the words that stand on screen, which may be newer than those that the host has read. */
export function withTypedWords(
  rows: readonly ListingPhoto[],
  shown: readonly ListingPhoto[],
): ListingPhoto[] {
  const typed = new Map(shown.map(({ name, altText }) => [name, altText]));
  return rows.map((row) => ({ ...row, altText: typed.get(row.name) ?? row.altText }));
}
