// All that people add as a drawing. It is large: load it with import() when it is first shown.
export {
  ALL_SHAPES,
  SHAPE_GROUPS,
  STROKE_NAMES,
  type BuiltInShape,
} from '@vantelle/design-format/shapes/built-in-shapes';
export type { ListedCombo, ShapeGroup } from './catalogue/groups.ts';
export type { Combo, ComboPart, ComboPath } from './combos/combo.ts';
export { COMBOS } from './combos/index.ts';
export { iconSvg, iconUrl, shapeSvg, stickerSvg, stickerUrl } from './documents.ts';
export type { ArtEntry, ArtGroup, IconEntry } from './entries.ts';
export { ALL_ICONS, ICON_GROUPS } from './icons/index.ts';
export type { LineArt, LineBody, LineEnd, LineParts, LineStyle } from './line-art.ts';
export { LINE_ART } from './line-art.table.ts';
export { artPicture, isPicture, type ArtPicture } from './pictures.ts';
export { fitting, searchArt, searchPieces, searchWords, type FoundArt } from './search.ts';
export { ALL_ART, STICKER_INDEX, THEMES } from './sticker-index.ts';
export { ALL_STICKERS, STICKER_GROUPS } from './stickers/index.ts';
export { artTabs, type ArtTab } from './tabs.table.ts';
