import type { ArtGroup } from '../entries.ts';

export const ORNAMENTS_ART: readonly ArtGroup[] = [];
