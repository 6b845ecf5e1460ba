import type { ArtGroup } from '../entries.ts';

export const ILLUSTRATIVE_ART: readonly ArtGroup[] = [];
