import type { MosaicOutline } from './mosaic.ts';
import type { CollageItem, CollageProject, DressedLayout } from './project-types.ts';

/** The font of a mosaic's words; nothing for a shape. */
export const outlineFonts = (outline: MosaicOutline): string[] =>
  outline.kind === 'text' ? [outline.font] : [];

const fontsOf = (item: CollageItem): string[] => {
  if (item.kind === 'text') return [item.font];
  return item.kind === 'mosaic' ? outlineFonts(item.outline) : [];
};

/** The keys of the fonts that the page that shows is drawn with. */
export const pageFonts = ({ items }: Pick<CollageProject, 'items'>): string[] => [
  ...new Set(items.flatMap(fontsOf)),
];

/** The keys of the fonts that a layout's words and mosaics are drawn in. */
export const layoutFonts = ({ texts = [], mosaics = [] }: DressedLayout): string[] => [
  ...new Set([...texts.map(({ font }) => font), ...mosaics.flatMap(({ outline }) => outlineFonts(outline))]),
];
