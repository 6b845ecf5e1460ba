/*
 * Puts the state of a picture's crop, shadow, border and mask into a short word for the inspector.
 * Crop, shadow and border are read from the open page's services, the mask from the selection's
 * model. NONE stands for nothing to tell, and callers compare with it, so its text matters beyond
 * display.
 */
import type { OpenPage } from '../../page/open-page.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { Outlines } from '../../page/effects/outlines.ts';
import type { SelectionModel } from '../../page/elements/selection-model.ts';
import { FRAME_NAME } from '../../page/frames/frame-shape.ts';
import { BORDER_NAMES } from './border/border-names.table.ts';
import { isCropped, ratioOf } from './crop/crop-ratio.ts';
import { SHADOW_NAMES } from './shadow/shadow-names.table.ts';
import { NONE } from '../text/text-words.ts';

const OWN = 'Your own';

/** What a picture shows of its file, in a word. */
export function cropWords(page: OpenPage): string {
  const crop = page.use(PagePictures).cropRect();
  if (!crop || !isCropped(crop)) return NONE;
  // A crop whose ratio has a name gets that name; any other is just 'Cut'.
  return ratioOf(crop)?.name ?? 'Cut';
}

/**
 * 'soft' gives 'Soft'; null, or an id the table doesn't hold, gives 'Your own'.
 */
const nameOf = (names: readonly { id: string; name: string }[], id: string | null): string =>
  names.find((one) => one.id === id)?.name ?? OWN;

export const shadowWords = (page: OpenPage): string =>
  nameOf(SHADOW_NAMES, page.use(Outlines).shadowPreset());

export const borderName = (page: OpenPage): string => nameOf(BORDER_NAMES, page.use(Outlines).borderPreset());

/** How an element takes part in masking: what it holds, or what holds it. */
export function maskWords({ mask }: SelectionModel): string {
  // Whether a mask is inverted is told only once it is filled; an empty one says NONE either way.
  if (mask?.role === 'mask') return mask.filled ? (mask.inverted ? 'Cut out' : 'Filled') : NONE;
  const holder = mask?.clippedTo?.name;
  return holder ? holder.replace(FRAME_NAME, '') : NONE;
}
