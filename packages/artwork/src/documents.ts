import { svgUrl } from '@vantelle/design-format';
import type { BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';
import type { ArtEntry, IconEntry } from './entries.ts';

const XMLNS = 'xmlns="http://www.w3.org/2000/svg"';

/** A drawing as an SVG document of its own. */
export function stickerSvg({ body, box: [width, height] = [100, 100] }: ArtEntry): string {
  return `<svg ${XMLNS} viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${body}</svg>`;
}

/** A drawing as an address that pages and pictures can load. */
export const stickerUrl = (entry: ArtEntry): string => svgUrl(stickerSvg(entry));

const SHAPE_FILL = '#3b6cf0';
const SHAPE_SHADE = '#2950bd';

/** A built-in shape as an SVG document of its own. */
export function shapeSvg({ d, evenOdd, faces = [] }: Omit<BuiltInShape, 'name'>): string {
  const rule = evenOdd ? ' fill-rule="evenodd"' : '';
  const shades = faces.map((face) => `<path d="${face}" fill="${SHAPE_SHADE}"/>`).join('');
  const outline = `<path d="${d}" fill="${SHAPE_FILL}"${rule}/>`;
  return `<svg ${XMLNS} viewBox="0 0 100 100" width="100" height="100">${outline}${shades}</svg>`;
}

/** A line icon as an SVG document of its own. */
export function iconSvg({ d }: IconEntry, colour = '#222222'): string {
  const line = `fill="none" stroke="${colour}" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"`;
  return `<svg ${XMLNS} viewBox="0 0 24 24" width="96" height="96"><path d="${d}" ${line}/></svg>`;
}

/** A line icon as an address that pages and pictures can load. */
export const iconUrl = (icon: IconEntry): string => svgUrl(iconSvg(icon));
