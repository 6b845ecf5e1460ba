import type { StudioParts } from '../../shared/studio/studio-parts.ts';
import { CollageScreen } from './collage-screen.component.ts';
import { CollageTools } from './collage-tools.component.ts';
import { COLLAGE_KEYS } from './keys.ts';
import { COLLAGE_PICTURES } from './state/collage-pictures.ts';
import { CollageStudio } from './state/collage-studio.ts';

/** Collages: photos in layouts and mosaics, with words and shapes, on one page or several. */
export const COLLAGE: StudioParts = {
  studio: CollageStudio,
  start: 'Collages',
  screen: CollageScreen,
  tools: CollageTools,
  keys: COLLAGE_KEYS,
  pictures: COLLAGE_PICTURES,
};
