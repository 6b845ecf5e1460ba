import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import {
  COLLAGE_LAYOUTS,
  LAYOUT_FAMILIES,
  PAGE_RATIOS,
  suitsPage,
  type DressedLayout,
} from '@vantelle/design-format/collage/index';

/** For how many photos, from the first number to the last. */
export const PHOTO_COUNTS = [
  { id: '', name: 'Any number', from: 0, to: Infinity },
  { id: '1', name: '1 photo', from: 1, to: 1 },
  ...[2, 3, 4, 5, 6].map((count) => ({
    id: String(count),
    name: `${count} photos`,
    from: count,
    to: count,
  })),
  { id: '7-9', name: '7 to 9', from: 7, to: 9 },
  { id: '10+', name: '10 or more', from: 10, to: Infinity },
] as const;

export interface LayoutFilter {
  query: string;
  /** The id of a photo count. */
  count: string;
  /** The proportions that a layout is made for; empty for any. */
  shape: string;
  /** Only these; null for all. */
  only: readonly string[] | null;
}

/** A layout with a mosaic takes as many photos as there are. */
export const photosIn = ({ frames, mosaics }: DressedLayout): number =>
  mosaics?.length ? Infinity : frames.length;

function suits(layout: DressedLayout, { count, shape, only }: LayoutFilter): boolean {
  const { from, to } = PHOTO_COUNTS.find(({ id }) => id === count) ?? PHOTO_COUNTS[0];
  const photos = photosIn(layout);
  const ratio = PAGE_RATIOS[shape];
  return (
    photos >= from &&
    photos <= to &&
    (!ratio || suitsPage(layout, { width: ratio, height: 1 })) &&
    (only?.includes(layout.id) ?? true)
  );
}

/** The layouts that fit, family by family. A family's name counts for all in it, and a number finds as many photos. */
export function foundLayouts(filter: LayoutFilter) {
  const words = typedWords(filter.query);
  return LAYOUT_FAMILIES.map(({ id, name }) => {
    const layouts = COLLAGE_LAYOUTS.filter((layout) => layout.group === id && suits(layout, filter));
    const more = (layout: DressedLayout): string =>
      `${name} ${(layout.tags ?? []).join(' ')} ${photosIn(layout)} photos`.toLowerCase();
    return {
      id,
      name,
      items: bestFirst(layouts, (layout) => fit(words, layout.name.toLowerCase(), more(layout))),
    };
  }).filter(({ items }) => items.length > 0);
}
