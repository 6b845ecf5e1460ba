import type { CollageLayout } from '@vantelle/design-format/collage/layouts';
import { suitsPage } from '@vantelle/design-format/collage/page-ratio';

/** Layouts for so many photos, from the first number to the last. */
export const PHOTO_COUNTS = [
  { id: 'any', name: 'Any number', from: 1, to: Infinity },
  { id: '1-2', name: '1–2', from: 1, to: 2 },
  { id: '3', name: '3', from: 3, to: 3 },
  { id: '4', name: '4', from: 4, to: 4 },
  { id: '5', name: '5', from: 5, to: 5 },
  { id: '6', name: '6', from: 6, to: 6 },
  { id: 'more', name: '7 and more', from: 7, to: Infinity },
] as const;

export type PhotoCount = (typeof PHOTO_COUNTS)[number];

/** The layouts of a family, or of all, that suit the page and the number of photos. */
export function suiting(
  layouts: readonly CollageLayout[],
  page: { width: number; height: number },
  { from, to }: PhotoCount,
  group: string | null,
): CollageLayout[] {
  return layouts.filter(
    (layout) =>
      (group === null || layout.group === group) &&
      suitsPage(layout, page) &&
      layout.frames.length >= from &&
      layout.frames.length <= to,
  );
}
