import type { ArtGroup } from '../entries.ts';
import { SPLATTER_ART } from '../splatter-art/index.ts';

export const ABSTRACT_ART: readonly ArtGroup[] = [
  { id: 'splatter', name: 'Splatter', tags: 'splatter splash paint ink', art: SPLATTER_ART },
];
