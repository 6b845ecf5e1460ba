import { gauss } from './blur.ts';
import type { Channel } from './pixels.ts';

/** Which way shapes run at each pixel: a step of length 1 along their edges. Its sign means nothing. */
export interface Flow {
  across: Channel;
  down: Channel;
}

/** The way that edges run, as a neighbourhood of this size agrees on it. */
export function flowOf(light: Channel, width: number, height: number, reach: number): Flow {
  const [xx, xy, yy] = slopes(light, width, height).map((part) => gauss(part, width, height, reach)) as [
    Channel,
    Channel,
    Channel,
  ];
  for (let pixel = 0; pixel < xx.length; pixel++) {
    // Light changes most across an edge.
    const angle = Math.atan2(2 * xy[pixel]!, xx[pixel]! - yy[pixel]!) / 2;
    xx[pixel] = -Math.sin(angle);
    yy[pixel] = Math.cos(angle);
  }
  return { across: xx, down: yy };
}

/** How fast light changes across and down: both squares, and the product between them. */
function slopes(light: Channel, width: number, height: number): [Channel, Channel, Channel] {
  const [xx, xy, yy] = [0, 1, 2].map(() => new Float32Array(light.length)) as [Channel, Channel, Channel];
  for (let y = 1; y < height - 1; y++)
    for (let pixel = y * width + 1; pixel < (y + 1) * width - 1; pixel++) {
      const slant = light[pixel + width + 1]! - light[pixel - width - 1]!;
      const other = light[pixel + width - 1]! - light[pixel - width + 1]!;
      const across = slant - other + 2 * (light[pixel + 1]! - light[pixel - 1]!);
      const down = slant + other + 2 * (light[pixel + width]! - light[pixel - width]!);
      xx[pixel] = across * across;
      xy[pixel] = across * down;
      yy[pixel] = down * down;
    }
  return [xx, xy, yy];
}
