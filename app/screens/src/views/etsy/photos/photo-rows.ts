import type { ListingPhoto } from '@vantelle/selling/listing/draft';
import { inOrder, numbered } from '@vantelle/selling/listing/photo-order';

/** A photo in the place of another; those between them move up. */
export function movedPhoto(rows: readonly ListingPhoto[], name: string, place: string): ListingPhoto[] {
  const ordered = inOrder(rows);
  const [from, to] = [name, place].map((one) => ordered.findIndex((row) => row.name === one)) as [
    number,
    number,
  ];
  if (from < 0 || to < 0) return ordered;
  return numbered(ordered.toSpliced(from, 1).toSpliced(to, 0, ordered[from]!));
}

/** The rows with the words that stand on screen, which may be newer than those that the host has read. */
export function withTypedWords(
  rows: readonly ListingPhoto[],
  shown: readonly ListingPhoto[],
): ListingPhoto[] {
  const typed = new Map(shown.map(({ name, altText }) => [name, altText]));
  return rows.map((row) => ({ ...row, altText: typed.get(row.name) ?? row.altText }));
}
