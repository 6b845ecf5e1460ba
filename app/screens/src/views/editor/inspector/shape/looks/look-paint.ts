import { patternSwatchSvg } from '@vantelle/canvas-engine';
import { svgUrl } from '@vantelle/design-format';
import { seeThrough } from '../../../../../controls/colour/colour.ts';
import { effectLook, styleLook, type ShapeLook } from '../../../page/shapes/shape-look-parts.ts';
import { SHAPE_EFFECTS, SHAPE_STYLES } from '../../../page/shapes/shape-looks.table.ts';

/** How the small square on a look's tile is painted, for a style sheet. */
interface LookPaint {
  background: string;
  border: string;
  shadow: string;
  opacity: number;
}

/** A square of 30 pixels wears its looks a little stronger than a shape, so that they can be told apart. */
const UNITS = { stroke: 0.8, shadow: 0.8 };

function backgroundOf(fill: ShapeLook['fill']): string {
  if (typeof fill === 'string') return fill;
  if ('kind' in fill) return `url("${svgUrl(patternSwatchSvg(fill, 30)).replaceAll("'", '%27')}")`;
  return `linear-gradient(${fill.angle - 90}deg, ${fill.from}, ${fill.to})`;
}

const painted = ({ fill, strokes: [outline], shadows, opacity }: ShapeLook): LookPaint => ({
  background: backgroundOf(fill),
  border: outline ? `${outline.width}px solid ${outline.color}` : 'none',
  shadow: shadows
    .map(({ x, y, blur, color, opacity: seen }) => `${x}px ${y}px ${blur}px ${seeThrough(color, seen)}`)
    .join(', '),
  opacity,
});

/** The tiles of all styles, in a shape's own colour. */
export const styleTiles = (colour: string) =>
  SHAPE_STYLES.map((style) => ({ ...style, paint: painted(styleLook(style.id, colour, UNITS)) }));

export const effectTiles = (colour: string) =>
  SHAPE_EFFECTS.map((effect) => ({ ...effect, paint: painted(effectLook(effect.id, colour, 1, UNITS)) }));
