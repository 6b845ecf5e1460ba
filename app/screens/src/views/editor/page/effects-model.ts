import type { QtvStyles, SceneObject } from '@vantelle/canvas-engine';
import { isPicture } from '@vantelle/canvas-engine/looks/picture-effects';
import type { Pattern } from '@vantelle/canvas-engine/scene';
import { tidyStops, type Gradient, type Stop } from '../../../controls/colour.ts';
import { roundTo } from '../../../controls/rounding.ts';
import { growthOf, pixelOf } from './effect-presets.ts';
import { colouredByStroke } from './element-fill.ts';

/** One outline of an element; the widths are in the element's own units. */
export interface Stroke {
  color: string;
  width: number;
  opacity: number;
  enabled: boolean;
}

export interface ElementShadow {
  color: string;
  x: number;
  y: number;
  blur: number;
  opacity: number;
  enabled: boolean;
}

export interface ElementGradient extends Gradient {
  start: string;
  middle: string;
  end: string;
}

/** The looks that lie on top of an element's own fill. */
export interface Effects {
  /** The first outline; null for an element that is an outline itself. */
  stroke: { on: boolean; width: number; color: string; pattern: string | null } | null;
  shadow: { on: boolean; color: string; angle: number; distance: number; blur: number };
  strokes: Stroke[];
  shadows: ElementShadow[];
  glow: { on: boolean; color: string; size: number; opacity: number };
  gradient: ElementGradient | null;
}

const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** Shadows lie whole units away; those of enlarged elements, whose units are long, whole pixels of the page. */
export const shadowStep = (element: SceneObject): number => Math.min(1, pixelOf(element, growthOf));

/** Where a shadow lies that falls in this direction. */
export function toOffset(angle: number, distance: number, step: number): { x: number; y: number } {
  const along = (share: number): number => roundTo(Math.round((share * distance) / step) * step, 2);
  return { x: along(Math.cos(radians(angle))), y: along(Math.sin(radians(angle))) };
}

export const toDirection = (x: number, y: number): { angle: number; distance: number } => ({
  angle: (Math.atan2(y, x) * 180) / Math.PI,
  distance: Math.hypot(x, y),
});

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

function strokesOf(styles: QtvStyles): Stroke[] {
  const { strokeColor, strokeChecked, strokeValue = 0, strokeOpacity = 1, strokeLayers = [] } = styles;
  const first = { color: strokeColor ?? '#000000', width: strokeValue, opacity: strokeOpacity };
  return [
    ...(strokeColor || strokeChecked ? [{ ...first, enabled: strokeChecked === true }] : []),
    ...strokeLayers.map(({ color = '#000000', width = 0, opacity = 1, enabled }) => ({
      color,
      width,
      opacity,
      enabled: enabled !== false,
    })),
  ];
}

function shadowsOf(styles: QtvStyles, step: number): ElementShadow[] {
  const { shadowColor, shadowChecked, shadowAngle = 0, shadowDistance = 10, shadowLayers = [] } = styles;
  const first = {
    color: shadowColor ?? '#000000',
    ...toOffset(shadowAngle, shadowDistance, step),
    blur: styles.shadowBlur ?? 0,
    opacity: styles.shadowOpacity ?? 1,
    enabled: shadowChecked === true,
  };
  return [
    ...(shadowColor || shadowChecked ? [first] : []),
    ...shadowLayers.map(
      ({ color = '#000000', x, y, angle = 0, distance = 0, blur = 0, opacity = 1, enabled }) => ({
        color,
        ...(x === undefined && y === undefined ? toOffset(angle, distance, 1) : { x: x ?? 0, y: y ?? 0 }),
        blur,
        opacity,
        enabled: enabled !== false,
      }),
    ),
  ];
}

/** How much a gradient covers: a new one leaves a photo visible. */
function gradientOpacity({ type }: SceneObject, styles: QtvStyles): number {
  const usual = type === 'image' && !styles.gradientChecked ? 0.5 : 1;
  return styles.gradientOpacity ?? usual;
}

function gradientOf(element: SceneObject, styles: QtvStyles): ElementGradient | null {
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
  const { stroke } = element;
  const isOutline = colouredByStroke(element);
  // What an element gets first is as large on a photo of many pixels as on a small shape.
  const pixel = pixelOf(element, growthOf);
  const { color = '#ffe066', size = 24 * pixel, opacity = 1, enabled } = styles.glow ?? {};
  return {
    stroke: isOutline
      ? null
      : {
          on: styles.strokeChecked === true,
          width: styles.strokeValue ?? element.strokeWidth ?? 0,
          color: styles.strokeColor ?? (typeof stroke === 'string' ? stroke : '#000000'),
          pattern: patternAddress(stroke),
        },
    shadow: {
      on: styles.shadowChecked === true,
      color: styles.shadowColor ?? '#000000',
      angle: styles.shadowAngle ?? 0,
      distance: styles.shadowDistance ?? 10 * pixel,
      blur: styles.shadowBlur ?? 0,
    },
    strokes: isOutline ? [] : strokesOf(styles),
    shadows: shadowsOf(styles, shadowStep(element)),
    glow: { on: !!styles.glow && enabled !== false, color, size, opacity },
    gradient: gradientOf(element, styles),
  };
}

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
