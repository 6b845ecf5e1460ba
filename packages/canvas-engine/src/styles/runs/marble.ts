import { gauss } from '../blur.ts';
import { fbm } from '../noise.ts';
import { clamp01, longSide, luma, put, type PixelBuffer } from '../pixels.ts';

const SHADOW = [86, 82, 78] as const;
const LIGHT = [252, 250, 245] as const;
const VEIN = [104, 101, 97] as const;

/** A relief in veined stone. */
export function marble(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const light = gauss(luma(picture), width, height, Math.max(0.6, side / 1000));
  const step = Math.max(1, Math.round(side / 600));
  /** Light from the top left: what rises towards it is bright. */
  const relief = (x: number, y: number): number => {
    const left = Math.max(0, x - step);
    const right = Math.min(width - 1, x + step);
    const up = Math.max(0, y - step) * width;
    const down = Math.min(height - 1, y + step) * width;
    return (light[down + right]! - light[up + left]!) / 255;
  };
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const tone = clamp01(0.22 + (0.74 * light[pixel]!) / 255 + 0.9 * relief(x, y));
      const cover = veinsAt(x / side, y / side);
      const shown = (at: 0 | 1 | 2): number => {
        const stone = SHADOW[at] + (LIGHT[at] - SHADOW[at]) * tone;
        return stone + (VEIN[at] - stone) * cover;
      };
      put(data, pixel, shown(0), shown(1), shown(2));
    }
}

/** Two systems of veins cross each other; the first has a sharp core. */
function veinsAt(x: number, y: number): number {
  const first = 1 - Math.abs(Math.sin((5 * x + 2.5 * y + 3.2 * fbm(4 * x, 4 * y, 31, 5)) * Math.PI));
  const second = 1 - Math.abs(Math.sin((-3 * x + 4 * y + 4 * fbm(7 * x, 7 * y, 47, 4)) * Math.PI));
  return 0.45 * first ** 14 + 0.25 * first ** 40 + 0.2 * second ** 24;
}
