import type { GradientOptions } from '../contracts.ts';
import type { QtvStyles } from '../element-record.ts';
import { fade, gradientLine } from '../maths.ts';
import { Color, Gradient } from '../scene.ts';

/** The smallest step between two stops, so that a hard edge keeps its order. */
const STEP = 0.0001;

/** The colours of a looks record's gradient, by their place from 0 to 1. */
export const gradientStops = (styles: QtvStyles): Record<string, string> =>
  listedStops(styles) ?? namedStops(styles);

/** Those of its list of stops; nothing when that has less than two. */
export function listedStops(styles: QtvStyles): Record<string, string> | undefined {
  const given = Array.isArray(styles.gradientStops) ? styles.gradientStops : [];
  const stops = given
    .filter((stop) => typeof stop?.color === 'string')
    .map(({ pos = 0, color, opacity }) => ({
      offset: Math.min(1, Math.max(0, pos / 100)),
      color: fade(color, opacity),
    }))
    .sort((one, other) => one.offset - other.offset);
  if (stops.length < 2) return undefined;
  let previous = -1;
  return Object.fromEntries(
    stops.map(({ offset, color }) => {
      previous = offset > previous ? offset : Math.min(1, previous + STEP);
      return [previous, color];
    }),
  );
}

/** Looks records without a usable list of stops name their colours one by one. */
function namedStops(styles: QtvStyles): Record<string, string> {
  const { gradientStartColor = '', gradientMiddleColor = '', gradientEndColor = '' } = styles;
  return styles.gradientStyle === 'linear_3_colors'
    ? { 0: gradientStartColor, 0.5: gradientMiddleColor, 1: gradientEndColor }
    : { 0: gradientStartColor, 1: gradientEndColor };
}

/** The gradient that a looks record asks for, on an object of this size; nothing when it has none. */
export function fillGradient(
  styles: QtvStyles | undefined,
  width: number,
  height: number,
): GradientOptions | undefined {
  if (!styles?.gradientChecked) return undefined;
  const colorStops = gradientStops(styles);
  const angle = Number(styles.gradientAngle) || 0;
  if (styles.gradientStyle === 'linear' || styles.gradientStyle === 'linear_3_colors')
    return { type: 'linear', ...gradientLine(angle, width, height), colorStops };
  const centre = { x1: width / 2, y1: height / 2, x2: width / 2, y2: height / 2 };
  return { type: 'radial', ...centre, r1: width, r2: (angle * width) / 360, colorStops };
}

/** A gradient as objects are filled with it. Stops are kept as they are stored: a plain colour and its opacity. */
export function makeGradient(options: GradientOptions): Gradient<'linear' | 'radial'> {
  const { x1, y1, x2, y2, r1 = 0, r2 = 0 } = options;
  const type = options.type ?? (r1 || r2 ? 'radial' : 'linear');
  const colorStops = Object.entries(options.colorStops)
    .map(([offset, text]) => {
      const color = new Color(text);
      return { offset: Number(offset), color: color.toRgb(), opacity: color.getAlpha() };
    })
    .sort((one, other) => one.offset - other.offset);
  return new Gradient({
    type,
    coords: type === 'radial' ? { x1, y1, x2, y2, r1, r2 } : { x1, y1, x2, y2 },
    colorStops,
    gradientUnits: options.gradientUnits ?? 'pixels',
    gradientTransform: options.gradientTransform,
  });
}
