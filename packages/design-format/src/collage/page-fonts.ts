import type { CollageItem, CollageProject } from './project-types.ts';

const fontOf = (item: CollageItem): string[] => {
  if (item.kind === 'text') return [item.font];
  return item.kind === 'mosaic' && item.outline.kind === 'text' ? [item.outline.font] : [];
};

/** The keys of the fonts that the page that shows is drawn with. */
export const pageFonts = ({ items }: Pick<CollageProject, 'items'>): string[] => [
  ...new Set(items.flatMap(fontOf)),
];
