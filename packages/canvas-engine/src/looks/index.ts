export { strokeOutward } from './effects-bitmap.ts';
export { isPicture, pictureEffects } from './picture-effects.ts';
export { type PatternTile, patternTile } from './motifs.ts';
export { makePatternFill, patternFillOf, patternSwatchSvg, patternTileSvg } from './pattern-fill.ts';
export { PATTERN_FILLS, type PatternPreset } from './pattern-presets.ts';
export {
  type ElementShadow,
  isOutlined,
  shadowFields,
  shadowsOf,
  type Stroke,
  strokeFields,
  strokesOf,
  withoutLayers,
} from './style-layers.ts';
export { isSeveral, stylePasses, withProps } from './style-passes.ts';
export { textBoxOf, textBoxSize, textBoxSvg } from './text-box.ts';
export { wideOutline } from './wide-outlines.ts';
