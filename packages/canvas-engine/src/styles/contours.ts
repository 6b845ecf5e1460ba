import { type Flow, flowOf } from './flow.ts';
import type { Channel } from './pixels.ts';

const bell = (sigma: number, reach: number): number[] =>
  Array.from({ length: 2 * reach + 1 }, (_, at) => Math.exp(-((at - reach) ** 2) / (2 * sigma * sigma)));

const evened = (weights: readonly number[]): number[] => {
  const sum = weights.reduce((total, weight) => total + weight, 0);
  return weights.map((weight) => weight / sum);
};

/** How much darker each pixel is than what lies on both sides of it, across the flow. */
function darkAcross(light: Channel, width: number, height: number, flow: Flow, sigma: number): Channel {
  const reach = Math.ceil(3.5 * sigma);
  const near = evened(bell(sigma, reach));
  const weights = Float32Array.from(evened(bell(1.6 * sigma, reach)), (weight, at) => weight - near[at]!);
  const result = new Float32Array(light.length);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const dx = -flow.down[pixel]!;
      const dy = flow.across[pixel]!;
      let sum = 0;
      for (let at = -reach; at <= reach; at++) {
        const column = Math.min(width - 1, Math.max(0, x + dx * at + 0.5)) | 0;
        const row = Math.min(height - 1, Math.max(0, y + dy * at + 0.5)) | 0;
        sum += weights[at + reach]! * light[row * width + column]!;
      }
      result[pixel] = sum;
    }
  return result;
}

/** How many pixels lie between the places that are looked at along a line. */
const STRIDE = 2;
const FLAT = 0.5;

/** The mean of what lies before and behind each pixel along the flow: lines close, and specks fade. */
function runAlong(values: Channel, width: number, height: number, flow: Flow, sigma: number): Channel {
  const reach = Math.ceil((2 * sigma) / STRIDE);
  const weights = Float32Array.from(evened(bell(sigma / STRIDE, reach)).slice(reach));
  const side = (pixel: number, way: number): number => {
    let [x, y, at, sum] = [(pixel % width) + 0.5, ((pixel / width) | 0) + 0.5, pixel, 0];
    let [dx, dy] = [way * flow.across[pixel]!, way * flow.down[pixel]!];
    for (let step = 1; step <= reach; step++) {
      x += STRIDE * dx;
      y += STRIDE * dy;
      if (x >= 0 && y >= 0 && x < width && y < height) at = (y | 0) * width + (x | 0);
      sum += weights[step]! * values[at]!;
      const same = flow.across[at]! * dx + flow.down[at]! * dy < 0 ? -1 : 1;
      dx = same * flow.across[at]!;
      dy = same * flow.down[at]!;
    }
    return sum;
  };
  // No line runs through what is as light as its sides.
  return values.map((value, pixel) =>
    value < FLAT ? value : weights[0]! * value + side(pixel, 1) + side(pixel, -1),
  );
}

/**
 * Where somebody would draw a line: how much darker each place is than its sides, on the scale of the light. Lines are as
 * wide as `sigma` tells, and close over gaps of `length`.
 */
export function contours(
  light: Channel,
  width: number,
  height: number,
  { sigma, length, flow }: { sigma: number; length: number; flow?: Flow },
): Channel {
  const way = flow ?? flowOf(light, width, height, 2.5 * sigma);
  return runAlong(darkAcross(light, width, height, way, sigma), width, height, way, length);
}
