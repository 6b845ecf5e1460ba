import { clamp01, type Channel, type Rgb } from '../pixels.ts';

/** A colour as eyes measure it: its light from 0 to 1, then how far it goes from green to red and from blue to yellow. */
export type Lab = readonly [light: number, red: number, yellow: number];

const LINEAR = Float32Array.from({ length: 256 }, (_, byte) =>
  byte > 10 ? ((byte / 255 + 0.055) / 1.055) ** 2.4 : byte / 255 / 12.92,
);

const byteOf = (linear: number): number =>
  255 * clamp01(linear > 0.0031308 ? 1.055 * linear ** (1 / 2.4) - 0.055 : 12.92 * linear);

export function labOf(red: number, green: number, blue: number): Lab {
  const r = LINEAR[red | 0]!;
  const g = LINEAR[green | 0]!;
  const b = LINEAR[blue | 0]!;
  const long = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const middle = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const short = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * long + 0.793617785 * middle - 0.0040720468 * short,
    1.9779984951 * long - 2.428592205 * middle + 0.4505937099 * short,
    0.0259040371 * long + 0.7827717662 * middle - 0.808675766 * short,
  ];
}

export function rgbOf([light, red, yellow]: Lab): Rgb {
  const long = (light + 0.3963377774 * red + 0.2158037573 * yellow) ** 3;
  const middle = (light - 0.1055613458 * red - 0.0638541728 * yellow) ** 3;
  const short = (light - 0.0894841775 * red - 1.291485548 * yellow) ** 3;
  return [
    byteOf(4.0767416621 * long - 3.3077115913 * middle + 0.2309699292 * short),
    byteOf(-1.2684380046 * long + 2.6097574011 * middle - 0.3413193965 * short),
    byteOf(-0.0041960863 * long - 0.7034186147 * middle + 1.707614701 * short),
  ];
}

/**
 * The three measures of every pixel by themselves, as far apart as colours seem in a picture: skin is far from grey, and one
 * bright red near another.
 */
export function labChannels([reds, greens, blues]: readonly Channel[]): [Channel, Channel, Channel] {
  const [lights, towardsRed, towardsYellow] = [0, 1, 2].map(() => new Float32Array(reds!.length)) as [
    Channel,
    Channel,
    Channel,
  ];
  for (let pixel = 0; pixel < lights.length; pixel++) {
    const [light, red, yellow] = labOf(reds![pixel]!, greens![pixel]!, blues![pixel]!);
    const reach = (0.3 * Math.min(1, 1.6 * light)) / (0.05 + Math.hypot(red, yellow));
    lights[pixel] = light;
    towardsRed[pixel] = red * reach;
    towardsYellow[pixel] = yellow * reach;
  }
  return [lights, towardsRed, towardsYellow];
}

/** Differences in hue count more than those in light. */
export const distance = (one: Lab, light: number, red: number, yellow: number): number =>
  (one[0] - light) ** 2 + 3 * ((one[1] - red) ** 2 + (one[2] - yellow) ** 2);
