import {
  shadowsOf,
  strokesOf,
  type ElementShadow,
  type QtvStyles,
  type SceneObject,
  type Stroke,
} from '@vantelle/canvas-engine';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import type { Pattern } from '@vantelle/canvas-engine/scene';
import { tidyStops, type Gradient, type Stop } from '../../../../controls/colour/colour.ts';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import { growthOf, pixelOf } from './effect-presets.ts';
import { colouredByStroke } from './element-fill.ts';

export type { ElementShadow, Stroke };

export interface GradientReading extends Gradient {
  start: string;
  middle: string;
  end: string;
}

/** The looks that lie on top of an element's own fill. */
export interface Effects {
  /** The one nearest to the element first, which is there while it is off; none for an element that is an outline itself. */
  strokes: Stroke[];
  /** The picture that paints the first outline. */
  strokePattern: string | null;
  /** In the same order. */
  shadows: ElementShadow[];
  glow: { on: boolean; color: string; size: number; opacity: number };
  gradient: GradientReading | null;
}

/** Shadows lie whole units away; those of enlarged elements, whose units are long, whole pixels of the page. */
export const shadowStep = (element: SceneObject): number => Math.min(1, pixelOf(element, growthOf));

/** At least two stops, also of designs that only name the colours. */
export function readGradientStops(styles: QtvStyles): Stop[] {
  const stored = (styles.gradientStops ?? []).filter((stop) => typeof stop?.color === 'string');
  if (stored.length > 1) return tidyStops(stored);
  const {
    gradientStartColor = '#000000',
    gradientMiddleColor = '#ff0000',
    gradientEndColor = '#ffffff',
  } = styles;
  const middle = styles.gradientStyle === 'linear_3_colors' ? [{ pos: 50, color: gradientMiddleColor }] : [];
  return tidyStops([{ pos: 0, color: gradientStartColor }, ...middle, { pos: 100, color: gradientEndColor }]);
}

/** The stops as they are stored, with the three colours that older programs read. */
export function writeGradientStops(stops: readonly Partial<Stop>[]): Partial<QtvStyles> {
  const tidy = tidyStops(stops).map((stop) => ({ ...stop, pos: Math.round(stop.pos) }));
  return {
    gradientStops: tidy,
    gradientStartColor: tidy[0]!.color,
    gradientMiddleColor: tidy[Math.floor((tidy.length - 1) / 2)]!.color,
    gradientEndColor: tidy.at(-1)!.color,
  };
}

const patternAddress = (stroke: SceneObject['stroke']): string | null => {
  const source = (stroke as Pattern | null)?.source as { src?: string } | undefined;
  return source?.src ?? null;
};

/** An outline that people haven't set yet is the line with which the element was drawn. */
function readStrokes(element: SceneObject, styles: QtvStyles): Stroke[] {
  if (colouredByStroke(element)) return [];
  const { stroke, strokeWidth } = element;
  const strokeColor = typeof stroke === 'string' ? stroke : undefined;
  return strokesOf({ strokeColor, strokeValue: strokeWidth, ...styles });
}

/** How much a gradient covers: a new one leaves a photo visible. */
function gradientOpacity({ type }: SceneObject, styles: QtvStyles): number {
  const usual = type === 'image' && !styles.gradientChecked ? 0.5 : 1;
  return styles.gradientOpacity ?? usual;
}

function gradientOf(element: SceneObject, styles: QtvStyles): GradientReading | null {
  const picture = isPicture(element);
  if (colouredByStroke(element) || (element.type === 'image' && !picture)) return null;
  return {
    on: styles.gradientChecked === true,
    style: styles.gradientStyle ?? 'linear',
    start: styles.gradientStartColor ?? '#000000',
    middle: styles.gradientMiddleColor ?? '#ff0000',
    end: styles.gradientEndColor ?? '#ffffff',
    angle: styles.gradientAngle ?? 0,
    opacity: picture ? gradientOpacity(element, styles) : null,
    stops: readGradientStops(styles),
  };
}

export function readEffects(element: SceneObject): Effects {
  const styles = element.qtvStyles ?? {};
  // What an element gets first is as large on a photo of many pixels as on a small shape.
  const pixel = pixelOf(element, growthOf);
  const { color = '#ffe066', size = 24 * pixel, opacity = 1, enabled } = styles.glow ?? {};
  return {
    strokes: readStrokes(element, styles),
    strokePattern: patternAddress(element.stroke),
    shadows: shadowsOf({ shadowDistance: 10 * pixel, ...styles }, shadowStep(element)),
    glow: { on: !!styles.glow && enabled !== false, color, size, opacity },
    gradient: gradientOf(element, styles),
  };
}

/** Whether any outline or shadow of a list is on. */
export const anyShows = (layers: readonly { enabled: boolean }[]): boolean =>
  layers.some(({ enabled }) => enabled);

type Lengths = Pick<Effects, 'strokes' | 'shadows' | 'glow'>;

/** Looks with outlines so many times as wide, and shadows and a glow so many times as large. */
export function enlarged({ strokes, shadows, glow }: Lengths, outlines: number, others = outlines): Lengths {
  const larger = (length: number): number => roundTo(length * others, 2);
  return {
    strokes: strokes.map((one) => ({ ...one, width: roundTo(one.width * outlines, 2) })),
    shadows: shadows.map((one) => ({
      ...one,
      x: larger(one.x),
      y: larger(one.y),
      blur: larger(one.blur),
    })),
    glow: { ...glow, size: larger(glow.size) },
  };
}
