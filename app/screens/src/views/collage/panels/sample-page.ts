import { computed, inject, type Signal } from '@angular/core';
import {
  isFrame,
  isHidden,
  newCollage,
  type CollageProject,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import { CollageStudio } from '../state/collage-studio.ts';

const photosOf = (project: CollageProject): FrameItem[] =>
  project.items.filter(isFrame).filter((frame) => frame.image && !isHidden(project, frame));

/** Whether two pages are as large and show the same photos. */
const isAlike = (one: CollageProject | null, other: CollageProject | null): boolean =>
  one?.width === other?.width &&
  one?.height === other?.height &&
  String(one && photosOf(one).map(({ image }) => image!.media)) ===
    String(other && photosOf(other).map(({ image }) => image!.media));

/** A page with nothing but the photos that the next layout gets, to show what becomes of them. */
export function samplePage(): Signal<CollageProject | null> {
  const { work } = inject(CollageStudio);
  const page = computed(() => work.present(), { equal: isAlike });
  return computed(() => {
    const project = page();
    if (!project) return null;
    const { id, width, height, media } = project;
    return { ...newCollage({ id, size: 'custom', width, height }), media, items: photosOf(project) };
  });
}
