import type { MediaEntry } from '@vantelle/design-format/video/index';
import type { StockHit } from '@vantelle/host-bridge';

/** A file of the stock service with where it comes from, for the credits. */
export const stockEntry = ({ page, id, user }: StockHit, entry: MediaEntry): MediaEntry => ({
  ...entry,
  source: 'provider',
  licence: {
    provider: 'Pixabay',
    url: page,
    assetId: String(id),
    creator: user || 'Pixabay',
    licence: 'Pixabay Content License',
    ...(user && { attribution: `by ${user} on Pixabay` }),
  },
});
