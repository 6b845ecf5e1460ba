import {
  isMosaic,
  itemOf,
  pageNow,
  syncMosaic,
  tilesOf,
  type CollageProject,
  type InsideTest,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';
import { isSame } from '@vantelle/design-format';

/** What dividing mosaics asks for. */
export interface Divider {
  inside(mosaic: MosaicItem): InsideTest;
  newId(): string;
}

/** Words fit another box differently; a shape fills every box alike. */
const proportion = ({ outline, width, height }: MosaicItem): number =>
  outline.kind === 'text' ? Math.round((width / height) * 1000) : 0;

/** What the parts of a mosaic follow from. */
const divisionOf = (mosaic: MosaicItem): unknown[] => {
  const { rows, cols, arrange, seed, outline } = mosaic;
  return [rows, cols, arrange, arrange === 'random' && seed, outline, proportion(mosaic)];
};

/** Whether the parts of a mosaic no longer fit it. */
function isOutdated(next: CollageProject, before: CollageProject, mosaic: MosaicItem): boolean {
  if (!tilesOf(next, mosaic.id).length) return true;
  // Copied pages have the ids of their originals.
  const old = pageNow(next) === pageNow(before) ? itemOf(before, mosaic.id) : undefined;
  return isMosaic(old) && !isSame(divisionOf(old), divisionOf(mosaic));
}

/** The collage after a change, with those mosaics divided that came without parts or were given others. */
export function divided(
  next: CollageProject,
  before: CollageProject,
  { inside, newId }: Divider,
): CollageProject {
  const outdated = next.items.filter(isMosaic).filter((mosaic) => isOutdated(next, before, mosaic));
  return outdated.reduce((project, mosaic) => syncMosaic(project, mosaic.id, inside(mosaic), newId), next);
}
