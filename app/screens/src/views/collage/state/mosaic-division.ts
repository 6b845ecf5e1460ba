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

/** A mosaic as it was before a change. Copied pages have the ids of their originals. */
function formerly(next: CollageProject, before: CollageProject, { id }: MosaicItem): MosaicItem | null {
  const old = pageNow(next) === pageNow(before) ? itemOf(before, id) : undefined;
  return isMosaic(old) ? old : null;
}

/** The collage after a change, with those mosaics divided that came without parts or were given others. */
export function divided(
  next: CollageProject,
  before: CollageProject,
  { inside, newId }: Divider,
): CollageProject {
  return next.items.filter(isMosaic).reduce((project, mosaic) => {
    const old = formerly(next, before, mosaic);
    const isFitting = !old || isSame(divisionOf(old), divisionOf(mosaic));
    if (isFitting && tilesOf(next, mosaic.id).length) return project;
    return syncMosaic(project, mosaic.id, inside(mosaic), newId, inside(old ?? mosaic));
  }, next);
}
