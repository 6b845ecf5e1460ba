/** How many pixels lie side by side, and how many rows there are. */
export interface Grid {
  width: number;
  height: number;
}

/** A picture's pixels: four bytes each, from the top left. Whoever writes into them gets whole numbers from 0 to 255. */
export interface PixelBuffer extends Grid {
  data: Uint8ClampedArray;
}

/** One number for each pixel. */
export type Channel = Float32Array;

export type Rgb = readonly [red: number, green: number, blue: number];

export const clamp01 = (value: number): number => (value < 0 ? 0 : value > 1 ? 1 : value);

export const longSide = ({ width, height }: Grid): number => Math.max(width, height);

/** How light a colour is, from 0 to 255. */
export const lightness = (red: number, green: number, blue: number): number =>
  0.299 * red + 0.587 * green + 0.114 * blue;

export function luma({ data }: PixelBuffer): Channel {
  const light = new Float32Array(data.length / 4);
  for (let pixel = 0, i = 0; pixel < light.length; pixel++, i += 4)
    light[pixel] = lightness(data[i]!, data[i + 1]!, data[i + 2]!);
  return light;
}

/** The mean colour of a part of a picture; its right and bottom edges are those of the next part. */
export function meanOf(
  { data, width }: PixelBuffer,
  [left, right, top, bottom]: readonly [left: number, right: number, top: number, bottom: number],
): Rgb {
  let [red, green, blue] = [0, 0, 0];
  for (let y = top; y < bottom; y++)
    for (let from = 4 * (y * width + left); from < 4 * (y * width + right); from += 4) {
      red += data[from]!;
      green += data[from + 1]!;
      blue += data[from + 2]!;
    }
  const share = 1 / ((right - left) * (bottom - top));
  return [red * share, green * share, blue * share];
}

/** Red, green and blue by themselves. */
export function channels({ data }: PixelBuffer): [Channel, Channel, Channel] {
  const apart = [0, 1, 2].map(() => new Float32Array(data.length / 4)) as [Channel, Channel, Channel];
  apart.forEach((channel, at) => {
    for (let pixel = 0; pixel < channel.length; pixel++) channel[pixel] = data[4 * pixel + at]!;
  });
  return apart;
}

export const lumaOf = ([red, green, blue]: readonly Channel[]): Channel =>
  red!.map((value, pixel) => lightness(value, green![pixel]!, blue![pixel]!));

export function put(data: Uint8ClampedArray, pixel: number, red: number, green: number, blue: number): void {
  data[4 * pixel] = red;
  data[4 * pixel + 1] = green;
  data[4 * pixel + 2] = blue;
}

/** Paints a pixel between a paper (0) and an ink (1). */
export function ink(data: Uint8ClampedArray, pixel: number, paper: Rgb, colour: Rgb, share: number): void {
  const between = (at: 0 | 1 | 2): number => paper[at] + (colour[at] - paper[at]) * share;
  put(data, pixel, between(0), between(1), between(2));
}
