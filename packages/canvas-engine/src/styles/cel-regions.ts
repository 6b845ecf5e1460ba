import { kindsOf, tidied } from './areas.ts';
import { calmed } from './blur.ts';
import { saturate } from './colours.ts';
import { huesOf } from './hues.ts';
import { clamp01, lumaOf, type Channel, type Rgb } from './pixels.ts';
import type { Reduced } from './reduced.ts';
import { regionsOf, type Regions } from './regions.ts';
import { stepsOf, tonesOf } from './tones.ts';

/** How many steps of light a picture is cut into. What hardly differs becomes one again. */
const TONES = 5;

/** As a picture keeps them. */
const wholeNumbers = (values: Channel): Channel => new Float32Array(new Uint8ClampedArray(values));

/** The picture's colours without its detail, with hard edges. */
export const calmColours = ({ width, height, side, colours }: Reduced): Channel[] =>
  [250, 210].reduce<Channel[]>(
    (before, share) => calmed(before.map(wholeNumbers), width, height, Math.max(1, side / share)),
    colours,
  );

/** Clear and strong, and as light as its own hue allows. */
function inkOf(colour: Rgb, { dark, span }: { dark: number; span: number }): Rgb {
  const from = Math.min(dark, 30);
  const [red, green, blue] = colour.map((value) => 255 * clamp01((value - from) / (dark + span - from)));
  const strong = saturate(red!, green!, blue!, 1.28);
  const top = Math.max(1, ...strong);
  const gain = Math.min(1, 1.03 * (top / 255) ** 0.72) * (255 / top);
  return [strong[0] * gain, strong[1] * gain, strong[2] * gain];
}

/** Two or three flat tones of each colour. */
export function celRegions({ width, height, side }: Reduced, colours: readonly Channel[]): Regions {
  const light = lumaOf(colours);
  const tidy = (kinds: Uint8Array, count: number, share: number): Uint8Array =>
    tidied(kinds, width, height, { reach: Math.max(1, Math.round(side / share)), count });
  const hues = huesOf(colours, { most: 9, apart: 34 });
  const steps = stepsOf(light, TONES);
  const toneOf = Uint8Array.from({ length: 256 }, (_, value) => steps.filter((step) => value >= step).length);
  const tones = tidy(
    kindsOf(light, (value) => toneOf[value | 0]!),
    TONES,
    260,
  );
  const kinds = tidy(hues.kinds, hues.count, 100).map((hue, pixel) => TONES * hue + tones[pixel]!);
  const regions = regionsOf(kinds, colours, width, { small: side ** 2 / 2500, apart: 25 });
  const range = tonesOf(light);
  return { ...regions, colours: regions.colours.map((colour) => inkOf(colour, range)) };
}
