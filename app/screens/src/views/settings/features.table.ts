import type { Feature } from '../../services/preferences/editor-prefs-record.ts';

/** What people can hide, as the settings name it. */
export const FEATURE_ROWS: readonly { key: Feature; label: string; hint: string }[] = [
  { key: 'filters', label: 'Filters', hint: 'Ready-made looks for pictures' },
  { key: 'adjust', label: 'Adjustments', hint: 'Light and colour of pictures' },
  { key: 'styles', label: 'Painted styles', hint: 'Pictures as watercolour, pencil and more' },
  { key: 'effects', label: 'Effects', hint: 'Shadows, borders and text effects' },
  { key: 'blend', label: 'Transparency', hint: 'How much shows through pictures and shapes' },
  { key: 'mask', label: 'Masks and frames', hint: 'Pictures in shapes and in letters' },
  { key: 'pattern', label: 'Patterns', hint: 'One element repeated over the page' },
  { key: 'letters', label: 'Letters', hint: 'A colour for each letter' },
  { key: 'transformation', label: 'Curved texts', hint: 'Texts on arches, waves and circles' },
  { key: 'glyphs', label: 'Glyphs', hint: 'Swashes and signs that a font brings with it' },
  { key: 'video-overlays', label: 'Video overlays', hint: 'Light leaks, grain and frames over videos' },
];
