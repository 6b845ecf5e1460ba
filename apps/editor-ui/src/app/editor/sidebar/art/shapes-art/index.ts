import type { ArtGroup } from '../entries.ts';

export const SHAPES_ART: readonly ArtGroup[] = [];
