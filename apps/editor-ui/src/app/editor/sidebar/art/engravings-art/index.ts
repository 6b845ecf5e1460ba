import type { ArtGroup } from '../entries.ts';

export const ENGRAVINGS_ART: readonly ArtGroup[] = [];
