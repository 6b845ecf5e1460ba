import type { ArtGroup } from '../entries.ts';

export const MORE_ART: readonly ArtGroup[] = [];
