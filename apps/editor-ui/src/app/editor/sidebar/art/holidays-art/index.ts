import type { ArtGroup } from '../entries.ts';

export const HOLIDAYS_ART: readonly ArtGroup[] = [];
