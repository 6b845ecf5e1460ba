export { categoryOf } from './font-category.ts';
export { FontLibrary } from './font-library.component.ts';
export { LibraryFonts } from './library-fonts.ts';
export { TextPresets } from './text-presets.component.ts';
export {
  BASIC_TEXTS,
  TYPOGRAPHY_STYLES,
  type BasicText,
  type TypographyStyle,
} from './text-presets.table.ts';
