/**
 * What the side panels give a drag: a shape's key, a mockup's id, the id of a photo of the open collage, a library picture,
 * a stock picture or a text template's card as JSON.
 */
export const SHAPE_DRAG_TYPE = 'application/x-vantelle-shape';
export const MOCKUP_DRAG_TYPE = 'application/x-vantelle-mockup';
export const MEDIA_DRAG_TYPE = 'application/x-vantelle-media';
export const PICTURE_DRAG_TYPE = 'application/x-vantelle-picture';
export const STOCK_DRAG_TYPE = 'application/x-vantelle-stock';
export const TEMPLATE_DRAG_TYPE = 'application/x-vantelle-template';

/** The picture files that a design takes, by extension, with their content types. */
export const DROPPABLE: Readonly<Record<string, string>> = {
  svg: 'image/svg+xml',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  webp: 'image/webp',
  gif: 'image/gif',
};
export const FONT_EXT = /\.(?:ttf|otf|ttc|otc|woff2?)$/i;

/** Something dropped, for good: its files, and its texts by kind. */
export interface Dropped {
  files: readonly File[];
  data: ReadonlyMap<string, string>;
}

/** Whether a drag carries files of the computer. */
export const carriesFiles = (event: DragEvent): boolean =>
  event.dataTransfer?.types.includes('Files') ?? false;

/**
 * Copies what a drop event carries. The event itself is empty as soon as its handler has waited for anything, so
 * handlers call this first and never touch the event again.
 */
export function takeDrop({ dataTransfer }: DragEvent): Dropped {
  const kinds = dataTransfer?.types.filter((kind) => kind !== 'Files') ?? [];
  return {
    files: [...(dataTransfer?.files ?? [])],
    data: new Map(kinds.map((kind) => [kind, dataTransfer!.getData(kind)])),
  };
}
