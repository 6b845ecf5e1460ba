/** One colour of a gradient: `pos` a percentage, `color` as #rrggbb, `opacity` from 0 to 1. */
export interface Stop {
  pos: number;
  color: string;
  opacity: number;
}

/** An element's gradient. `angle` counts as the canvas engine does; for a radial gradient it is the spread. */
export interface Gradient {
  on: boolean;
  /** Older designs carry "linear_3_colors". */
  style: 'linear' | 'radial' | 'linear_3_colors';
  angle: number;
  /** Only for a picture that the gradient lies over. */
  opacity?: number | null;
  /** At least two, sorted by position. */
  stops: Stop[];
}

export type GradientPatch = Partial<Gradient>;

/** A change of a gradient. */
export interface GradientChange {
  patch: GradientPatch;
  /** The ready-made gradient that the whole change comes from. */
  preset?: string;
}

const SHORT_HEX = /^#([\da-f])([\da-f])([\da-f])$/;
const LONG_HEX = /^#[\da-f]{6}$/;
const RGB = /^rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)(?:[\s,/]+(\d+(?:\.\d*)?|\.\d+))?\s*\)$/;

const toHex = (channels: readonly number[]): string =>
  `#${channels.map((channel) => Math.min(255, Math.max(0, channel)).toString(16).padStart(2, '0')).join('')}`;

/** A colour text as lower-case #rrggbb, or null for what is none: a name, a gradient, full transparency. */
export const hex = (value: unknown): string | null => {
  if (typeof value !== 'string') return null;
  const text = value.trim().toLowerCase();
  if (LONG_HEX.test(text)) return text;
  const short = SHORT_HEX.exec(text);
  if (short) return `#${short[1]!.repeat(2)}${short[2]!.repeat(2)}${short[3]!.repeat(2)}`;
  const rgb = RGB.exec(text);
  if (!rgb || (rgb[4] !== undefined && Number(rgb[4]) === 0)) return null;
  return toHex(rgb.slice(1, 4).map(Number));
};

/** A colour as a person types or pastes it: without "#", or with a second one behind the field's own. */
export const typedColour = (text: string): string | null => hex(text) ?? hex(text.trim().replace(/^#*/, '#'));

const channelsOf = (color: string): number[] => {
  const digits = /^#?([\da-f]{6})$/i.exec(color.trim())?.[1] ?? '000000';
  return [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16));
};

/** The colour `fraction` of the way from the first colour to the second. What is no colour counts as black. */
export const blend = (first: string, second: string, fraction: number): string => {
  const end = channelsOf(second);
  return toHex(channelsOf(first).map((from, index) => Math.round(from + (end[index]! - from) * fraction)));
};

/** The colour at this opacity, for the canvas. */
export const seeThrough = (colour: string, opacity: number): string =>
  opacity >= 1 ? colour : `rgba(${channelsOf(hex(colour) ?? colour).join(', ')}, ${opacity})`;

const within = (value: unknown, lowest: number, highest: number, otherwise: number): number => {
  const number = Number(value ?? otherwise);
  return Number.isNaN(number) ? otherwise : Math.min(highest, Math.max(lowest, number));
};

/** Sorted stops with every value inside its limits, never fewer than two. */
export const tidyStops = (stops: readonly Partial<Stop>[]): Stop[] => {
  const tidy = stops
    .filter((stop): stop is Partial<Stop> & { color: string } => typeof stop?.color === 'string')
    .map(({ pos, color, opacity }) => ({
      pos: within(pos, 0, 100, 0),
      color,
      opacity: within(opacity, 0, 1, 1),
    }))
    .sort((one, other) => one.pos - other.pos);
  if (tidy.length > 1) return tidy;
  const [only] = tidy;
  return [
    { pos: 0, color: only?.color ?? '#000000', opacity: only?.opacity ?? 1 },
    { pos: 100, color: only?.color ?? '#ffffff', opacity: only?.opacity ?? 1 },
  ];
};

/** Any angle as whole degrees from -179 to 180. */
export const tidyAngle = (degrees: number): number => {
  const turned = ((Math.round(degrees) % 360) + 360) % 360;
  return turned > 180 ? turned - 360 : turned;
};

/** The canvas engine's angle (0 runs from right to left) as a style sheet counts it (0 runs upward), -179 to 180. */
export const cssAngle = (engineAngle: number): number => tidyAngle(engineAngle - 90);

/** A style sheet's angle as the canvas engine counts it, 0 to 359. */
export const engineAngle = (degrees: number): number => (tidyAngle(degrees) + 450) % 360;

/** A gradient after a change; without one before, the change has to be a whole gradient. */
export function changedGradient(before: Gradient | null, patch: GradientPatch): Gradient {
  const turnsRadial = patch.style === 'radial' && before?.style !== 'radial';
  const { on = true, style = 'linear', angle = 180, stops = [], opacity } = { ...before, ...patch };
  return {
    on,
    style,
    angle: turnsRadial ? USUAL_SPREAD : angle,
    ...(opacity !== undefined && { opacity }),
    stops: tidyStops(stops),
  };
}

const USUAL_SPREAD = 90;
