import type { ArtGroup } from '../entries.ts';

export const ABSTRACT_ART: readonly ArtGroup[] = [];
