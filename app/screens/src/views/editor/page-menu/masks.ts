import type { Services } from '../../../services/host/services.ts';
import { OpenPage } from '../page/open-page.ts';
import { Masks } from '../page/groups/masks.ts';
import type { MenuRow } from './menu-row.ts';

/** The mask and the picture that lie right above each other, one of them chosen. */
function pairOf(get: Services): { maskId: string; imageId: string } | null {
  const mask = get(OpenPage).selection()?.mask;
  const rows = get(OpenPage).layers();
  const at = rows.findIndex(({ selected }) => selected);
  const id = rows[at]?.id;
  if (!mask || !id) return null;
  // The list begins with the layer in front.
  const neighbour = rows[mask.role === 'image' ? at + 1 : at - 1]?.id;
  const options = mask.role === 'image' ? mask.masks : mask.images;
  if (!neighbour || !options.some((option) => option.id === neighbour)) return null;
  return mask.role === 'image' ? { maskId: neighbour, imageId: id } : { maskId: id, imageId: neighbour };
}

const isClipped = (get: Services): boolean => {
  const mask = get(OpenPage).selection()?.mask;
  return mask?.role === 'image' ? mask.clippedTo !== null : !!mask?.filled;
};

export const MASKS: readonly MenuRow[] = [
  {
    id: 'clip',
    label: 'Use as mask',
    can: (get) => !isClipped(get) && pairOf(get) !== null,
    run: (get) => {
      const pair = pairOf(get);
      return pair && get(Masks).maskImage(pair.maskId, pair.imageId);
    },
  },
  {
    id: 'clip:release',
    label: 'Release mask',
    can: isClipped,
    run: (get) => get(Masks).releaseMask(get(OpenPage).selection()?.id ?? ''),
  },
];
