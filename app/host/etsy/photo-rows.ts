import type { ListingPhoto } from '@vantelle/selling/listing/draft';
import { inOrder, numbered } from '@vantelle/selling/listing/photo-order';

/** Rows in their order, with others behind them, numbered from 1. */
export const ranked = (rows: readonly ListingPhoto[], behind: readonly ListingPhoto[] = []): ListingPhoto[] =>
  numbered([...inOrder(rows), ...behind]);

/** The rows for these photos when the seller has had them made: a template that was the main photo stays it. */
export function rowsFor(
  photos: readonly { kind: string; name: string }[],
  rows: readonly ListingPhoto[],
): ListingPhoto[] {
  const before = new Map(rows.map((row) => [row.name, row]));
  const made = photos.map(({ kind, name }) => {
    const { include = true, altText = '', rank } = before.get(name) ?? {};
    const isChoice = kind === 'own' || kind === 'mockup';
    return {
      kind,
      name,
      include: !isChoice || include,
      rank: kind === 'mockup' && rank === 1 ? 0 : 1,
      altText,
    };
  });
  // The seller's own photo may still be on its way from another computer, and nothing makes it again.
  const awaited = rows.filter(
    ({ kind, name }) => kind === 'own' && !photos.some((photo) => photo.name === name),
  );
  return ranked(made, inOrder(awaited));
}
