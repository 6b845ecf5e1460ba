import {
  ALL_CHOICES,
  itemBox,
  pageNow,
  pagesOf,
  type CollageItem,
  type CollageProject,
  type FrameItem,
  type PageMotion,
} from '@vantelle/design-format/collage/index';
import { ADJUST_ROWS } from './frame/adjust-rows.table.ts';
import type { Chosen } from './collage-section.ts';
import { entranceName } from './entrances.ts';

const isEmpty = (item: FrameItem): boolean => !item.image;

/** What is chosen, in a word or two. */
export function headingOf({ items, item }: Pick<Chosen, 'items' | 'item'>): string {
  if (items.length > 1) return `${items.length} items`;
  if (!item) return 'Collage';
  if (item.name) return item.name;
  if (item.kind !== 'frame') return { mosaic: 'Mosaic', text: 'Text', shape: 'Shape' }[item.kind];
  if (item.tile) return isEmpty(item) ? 'Empty part of a shape' : 'Photo in a shape';
  return isEmpty(item) ? 'Empty frame' : 'Photo frame';
}

export const motionOfPage = (project: CollageProject): PageMotion =>
  pagesOf(project).find(({ id }) => id === pageNow(project))!.motion;

export const enterSummary = ({ enter }: CollageItem): string =>
  enter === undefined ? 'As the page' : entranceName(enter);

export function photoSummary({ project }: Chosen, frame: FrameItem): string {
  const photo = project.media.find(({ id }) => id === frame.image?.media);
  return photo ? (photo.name ?? 'Photo') : 'Empty';
}

export const adjustSummary = (frame: FrameItem): string =>
  ADJUST_ROWS.filter(({ id, none }) => (frame.image?.adjust?.[id] ?? none) !== none)
    .map(({ name }) => name)
    .join(', ');

/** The outline that a frame has. */
export const choiceOf = (frame: FrameItem): string | undefined =>
  ALL_CHOICES.find(({ look }) =>
    frame.shape === 'path' ? look.path === frame.path : look.shape === frame.shape,
  )?.id;

/** How far an item is turned; nothing for an upright one. */
export function turnSummary(project: CollageProject, item: CollageItem): string {
  const { rotation } = itemBox(project, item);
  return rotation ? `${Math.round(rotation)}°` : '';
}

export const motionSummary = ({ seconds, enter }: PageMotion): string =>
  `${seconds} s · ${entranceName(enter)}`;
