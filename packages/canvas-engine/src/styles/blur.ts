import { channels, clamp01, lumaOf, type Channel, type PixelBuffer } from './pixels.ts';

/** How far areas are rounded off, as a share of the radius. */
const ROUND = 0.6;

/** The mean of so many neighbours on either side along one line; beyond its ends the last pixel repeats. */
function blurLine(
  from: Channel,
  to: Channel,
  { start, step, count }: { start: number; step: number; count: number },
  radius: number,
): void {
  const end = start + (count - 1) * step;
  const share = 1 / (2 * radius + 1);
  let sum = from[start]! * (radius + 1);
  for (let k = 1; k <= radius; k++) sum += from[Math.min(end, start + k * step)]!;
  for (let k = 0, at = start; k < count; k++, at += step) {
    to[at] = sum * share;
    sum += from[k + radius + 1 < count ? at + (radius + 1) * step : end]!;
    sum -= from[k >= radius ? at - radius * step : start]!;
  }
}

/** Each row blurred by itself. */
export function blurRows(values: Channel, width: number, height: number, radius: number): Channel {
  const rows = new Float32Array(values.length);
  for (let y = 0; y < height; y++)
    blurLine(values, rows, { start: y * width, step: 1, count: width }, radius);
  return rows;
}

/** Down all columns at once, which the memory likes better than one after the other. */
function blurColumns(values: Channel, width: number, height: number, radius: number): Channel {
  const columns = new Float32Array(values.length);
  const sums = new Float64Array(width);
  const add = (row: number, sign: number): void => {
    const start = Math.min(height - 1, Math.max(0, row)) * width;
    for (let x = 0; x < width; x++) sums[x]! += sign * values[start + x]!;
  };
  for (let row = -radius; row <= radius; row++) add(row, 1);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) columns[y * width + x] = sums[x]! / (2 * radius + 1);
    add(y + radius + 1, 1);
    add(y - radius, -1);
  }
  return columns;
}

/** The mean of the square round each pixel. */
export function boxBlur(values: Channel, width: number, height: number, radius: number): Channel {
  const reach = Math.max(0, Math.floor(radius + 0.5));
  if (!reach) return values.slice();
  return blurColumns(blurRows(values, width, height, reach), width, height, reach);
}

/** A soft blur of this standard deviation: three square ones come as near as eyes can tell. */
export function gauss(values: Channel, width: number, height: number, sigma: number): Channel {
  const ideal = Math.sqrt((12 * sigma * sigma) / 3 + 1);
  const low = Math.max(1, 2 * Math.floor((ideal - 1) / 2) + 1);
  const lows = Math.round((12 * sigma ** 2 - 3 * low ** 2 - 12 * low - 9) / (-4 * low - 4));
  const widths = [0, 1, 2].map((pass) => (pass < lows ? low : low + 2));
  return widths.reduce((blurred, side) => boxBlur(blurred, width, height, (side - 1) / 2), values);
}

/**
 * Dark lines: how sure there is one, from 0 to 1. A line is darker than its wider neighbourhood by more than the
 * threshold, a share of full light.
 */
export function inkLines(
  light: Channel,
  width: number,
  height: number,
  sigma: number,
  threshold: number,
): Channel {
  const narrow = Math.max(1, Math.floor(sigma + 0.5));
  const wide = Math.max(narrow + 1, Math.floor(1.6 * sigma + 0.5));
  const thrice = (radius: number): Channel =>
    [1, 2, 3].reduce((blurred) => boxBlur(blurred, width, height, radius), light);
  const near = thrice(narrow);
  const far = thrice(wide);
  return near.map((value, pixel) => clamp01(((far[pixel]! - value) / 255 - threshold) / (1.5 * threshold)));
}

/** How little an unrest of this variance lets a square count. */
const calm = (variance: number): number => 1 / (9 + Math.max(0, variance)) ** 3;

/** Takes for each pixel the squares that it is a corner of, the calmest most of all. Edges stay where they are. */
export function calmed(
  colours: readonly Channel[],
  width: number,
  height: number,
  radius: number,
): Channel[] {
  const light = lumaOf(colours);
  const half = Math.max(1, Math.round(radius / 2));
  const blur = (values: Channel): Channel => boxBlur(values, width, height, half);
  const means = colours.map(blur);
  const mean = blur(light);
  const square = blur(light.map((value) => value * value));
  const weights = square.map((value, pixel) => calm(value - mean[pixel]! ** 2));
  const [reds, greens, blues] = means as [Channel, Channel, Channel];
  const result = colours.map(() => new Float32Array(width * height));
  for (let y = 0, pixel = 0; y < height; y++) {
    const up = Math.max(0, y - half) * width;
    const down = Math.min(height - 1, y + half) * width;
    for (let x = 0; x < width; x++, pixel++) {
      const left = Math.max(0, x - half);
      const right = Math.min(width - 1, x + half);
      const a = up + left;
      const b = up + right;
      const c = down + left;
      const d = down + right;
      const i = weights[a]!;
      const j = weights[b]!;
      const k = weights[c]!;
      const l = weights[d]!;
      const share = 1 / (i + j + k + l);
      result[0]![pixel] = (reds[a]! * i + reds[b]! * j + reds[c]! * k + reds[d]! * l) * share;
      result[1]![pixel] = (greens[a]! * i + greens[b]! * j + greens[c]! * k + greens[d]! * l) * share;
      result[2]![pixel] = (blues[a]! * i + blues[b]! * j + blues[c]! * k + blues[d]! * l) * share;
    }
  }
  return result;
}

/**
 * A picture's colours without detail that is finer than the radius; more passes make calmer areas. A last soft blur rounds
 * the areas off.
 */
export function softened({ width, height, ...picture }: PixelBuffer, radius: number, passes = 2): Channel[] {
  let colours: Channel[] = channels({ width, height, ...picture });
  for (let pass = 0; pass < passes; pass++) colours = calmed(colours, width, height, radius);
  return passes < 2 ? colours : colours.map((channel) => gauss(channel, width, height, radius * ROUND));
}
