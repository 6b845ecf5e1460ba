import type { ArtEntry, ArtGroup } from '../entries.ts';

/** The stickers by group, in the order in which they are shown. */
export const STICKER_GROUPS: readonly ArtGroup[] = [];

/** Every sticker. */
export const ALL_STICKERS: readonly ArtEntry[] = STICKER_GROUPS.flatMap(({ art }) => art);
