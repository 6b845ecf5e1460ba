import { svgUrl } from '@vantelle/design-format';
import { ALL_SHAPES } from '@vantelle/design-format/shapes/built-in-shapes';
import { iconUrl, shapeSvg, stickerUrl } from './documents.ts';
import { ALL_ICONS } from './icons/index.ts';
import { STICKER_INDEX } from './sticker-index.ts';

/** A drawing of the catalogue as a picture. */
export interface ArtPicture {
  name: string;
  /** The address of its SVG document. */
  picture: string;
  /** Much wider than high. */
  wide?: boolean;
}

const SHAPES = new Map(ALL_SHAPES.map((shape) => [shape.id, shape]));
const ICONS = new Map(ALL_ICONS.map((icon) => [icon.id, icon]));

/** Whether a key of the tabs names something that is a picture by itself; the others are made on a page. */
export const isPicture = (key: string): boolean => /^(sticker:|icon:|[^:]*$)/.test(key);

/** The shape, sticker or icon that the tabs list under this key. */
export function artPicture(key: string): ArtPicture | null {
  const colon = key.indexOf(':');
  const kind = key.slice(0, Math.max(0, colon));
  const id = key.slice(colon + 1);
  if (kind === 'sticker') return sticker(id);
  const icon = kind === 'icon' && ICONS.get(id);
  if (icon) return { name: icon.name, picture: iconUrl(icon) };
  const shape = kind === '' && SHAPES.get(id);
  return shape ? { name: shape.name, picture: svgUrl(shapeSvg(shape)) } : null;
}

function sticker(id: string): ArtPicture | null {
  const drawing = STICKER_INDEX.get(id);
  if (!drawing) return null;
  const [width, height] = drawing.box ?? [1, 1];
  return { name: drawing.name, picture: stickerUrl(drawing), wide: width > 2.5 * height };
}
