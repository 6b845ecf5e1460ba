// Stored files wherever people meet them: lists, their menu, the stock-photo service and the picture chooser.
export { AssetActions } from './asset-actions/asset-actions.component.ts';
export type { AssetChange, AssetEntry } from './asset-actions/asset-entry.ts';
export { hashesIn, kilobytes, namesOf } from './asset-actions/asset-words.ts';
export { ClipStills } from './clip-stills.ts';
export { DesignUse } from './design-use.ts';
export { FavouriteStar } from './favourite-star.component.ts';
export { CLIP_FILTERS, finder, PICTURE_FILTERS, SOUND_FILTERS, type ShelfFile } from './file-filters.ts';
export { FileShelfFrame } from './file-shelf.component.ts';
export { FileShelf } from './file-shelf.ts';
export { FileTile } from './file-tile.component.ts';
export { labelOf, withExtension } from './file-words.ts';
export { Listening } from './listening.ts';
export { NearOnly, squares } from './near-only.ts';
export { PickImage, type PickedPicture } from './pick-image.ts';
export { ShelfNews } from './shelf-news.component.ts';
export { PixabayKey } from './stock/pixabay-key.component.ts';
export { StockSearch } from './stock/stock-search.component.ts';
