import type { FabricText } from '../scene.ts';

/** From this share of the letters' size on, an outline may be wider than what it surrounds. */
const WIDE = 0.1;

/** The pieces of such a line and the gaps between them, in its widths. */
const PIECE = 10;
const GAP = 0.01;

type Dashes = Pick<FabricText, 'strokeDashArray' | 'strokeDashOffset' | 'strokeLineCap'>;
type Outlined = Pick<FabricText, 'strokeWidth' | 'fontSize' | 'strokeLineJoin' | 'strokeDashArray'>;

/**
 * What a text has to hold while a wide outline is drawn. Round something small, such as the dot of an "i", the inner edge
 * of a closed line turns over, and browsers leave a hole there. This line begins with a gap; its round ends cover that, and
 * fill the hole.
 */
export function wideOutline(text: Outlined): Partial<Dashes> {
  const { strokeWidth, fontSize, strokeLineJoin, strokeDashArray } = text;
  const isPlain = strokeLineJoin === 'round' && !strokeDashArray?.length;
  if (!isPlain || !(strokeWidth > WIDE * fontSize)) return {};
  return {
    strokeDashArray: [PIECE * strokeWidth, GAP * strokeWidth],
    strokeDashOffset: PIECE * strokeWidth,
    strokeLineCap: 'round',
  };
}
