export { attr, SAFE } from './markup.ts';
export { canMaskInSvg } from './masks.ts';
export { type SizedSvg, sizeSvg } from './svg-size.ts';
export { isSvgUrl, svgText } from './svg-text.ts';
