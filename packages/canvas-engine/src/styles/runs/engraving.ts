import { gauss } from '../blur.ts';
import { contours } from '../contours.ts';
import { clamp01, ink, longSide, lumaOf, type Channel, type PixelBuffer, type Rgb } from '../pixels.ts';
import { enlarged, reduced } from '../reduced.ts';
import { drawnLight } from '../tones.ts';

const PAPER: Rgb = [242, 233, 216];
const INK: Rgb = [42, 27, 18];

/** How many lines lie along the longer side, and how few pixels apart they may be. */
const LINES = 200;
const CLOSEST = 4;
/** Where it is darker than this, lines begin to run into one. */
const SOLID = 0.82;
/** How far a line rises over what is light, as a share of the longer side. */
const RELIEF = 0.042;

/** Lines of one direction. They begin where it is as dark as `from`, and swell from there. */
interface Cut {
  cos: number;
  sin: number;
  from: number;
  swell: number;
  /** Which way they rise, and how much. */
  rise: number;
}

const cut = (angle: number, from: number, swell: number, rise: number): Cut => ({
  cos: Math.cos(angle),
  sin: Math.sin(angle),
  from,
  swell,
  rise: rise * RELIEF,
});

/** The lines that carry the picture, and those that cross them only in the shade. */
const CUTS = [cut(0.12, 0.03, 0.8, -1), cut(-0.85, 0.6, 0.9, 0.7), cut(1.05, 0.8, 1.2, 0.7)];

/** What the graver follows, for each pixel. */
interface Plate {
  light: Channel;
  /** The picture's forms without their detail: lines bend over them. */
  form: Channel;
  edges: Channel;
}

function plateOf(picture: PixelBuffer): Plate {
  const small = reduced(picture, 1000);
  const { width, height, side, colours } = small;
  const light = lumaOf(colours);
  const drawn = drawnLight(light, width, height, { reach: side / 50, lift: 0.45 });
  const edges = contours(light, width, height, { sigma: Math.max(0.8, side / 750), length: side / 120 });
  const whole = (values: Channel): Channel => enlarged(values, small, picture);
  return {
    light: whole(gauss(drawn, width, height, side / 800)),
    form: whole(gauss(drawn, width, height, side / 26)),
    edges: whole(edges),
  };
}

/** Lines that swell in the shade and bend over the forms, as on a banknote. */
export function engraving(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const { light, form, edges } = plateOf(picture);
  const side = longSide(picture);
  const period = Math.max(CLOSEST, side / LINES);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const dark = 1 - light[pixel]!;
      const hill = side * form[pixel]!;
      const across = x + 1 < width ? side * form[pixel + 1]! - hill : 0;
      const down = y + 1 < height ? side * form[pixel + width]! - hill : 0;
      let share = clamp01((edges[pixel]! - 4.5) / 2);
      for (const { cos, sin, from, swell, rise } of CUTS) {
        if (dark <= from) break;
        const place = (x * sin + y * cos + rise * hill) / period;
        const away = Math.abs(place - Math.floor(place) - 0.5) * period;
        const steep = Math.sqrt((sin + rise * across) ** 2 + (cos + rise * down) ** 2);
        const half =
          (period / 2) *
          (0.09 * Math.min(1, 12 * (dark - from)) + swell * (dark - from) + 2 * Math.max(0, dark - SOLID));
        const covered = Math.min(1, (2 * half) / steep) * clamp01((half - away) / steep + 0.5);
        if (covered > share) share = covered;
      }
      ink(data, pixel, PAPER, INK, share);
    }
}
