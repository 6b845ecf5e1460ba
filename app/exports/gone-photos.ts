import type { ResolvedDocument } from '@vantelle/design-format';
import { framesOf, isHidden, type CollageProject } from '@vantelle/design-format/collage/index';
import { collageOn } from '../export-page/page-collage.ts';

function gonePhotos(project: CollageProject): number {
  const there = new Set(project.media.filter(({ ref }) => ref).map(({ id }) => id));
  return framesOf(project).filter(
    (frame) => frame.image && !there.has(frame.image.media) && !isHidden(project, frame),
  ).length;
}

/** Refuses pages of a collage with photos that the library has no more: they would show grey frames. */
export function refuseGonePhotos({ pages }: ResolvedDocument, written: readonly number[]): void {
  const collages = written.flatMap((index) => collageOn(pages[index]!)?.project ?? []);
  const count = collages.reduce((sum, project) => sum + gonePhotos(project), 0);
  if (count === 1) throw new Error('1 photo is missing from the library. Replace it first.');
  if (count) throw new Error(`${count} photos are missing from the library. Replace them first.`);
}
