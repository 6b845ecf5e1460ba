import { areasOf, kindsOf, sizesOf } from '../areas.ts';
import { gauss } from '../blur.ts';
import { calmColours, celRegions } from '../cel-regions.ts';
import { contours } from '../contours.ts';
import { paintFlat } from '../flat-paint.ts';
import { clamp01, longSide, lumaOf, put, type Channel, type PixelBuffer } from '../pixels.ts';
import { enlarged, reduced, type Reduced } from '../reduced.ts';
import { drawnLight, tonesOf } from '../tones.ts';

/** Where lines stand out from the light by more than this, they are drawn. */
const LINE = 3.5;

/** The lines of a drawing, without those that are too short to mean anything. */
function linesOf({ width, height, side, colours }: Reduced): Channel {
  const light = lumaOf(colours);
  const { dark, span } = tonesOf(light);
  const clear = light.map((value) => Math.min(255, ((value - dark) * 255) / span));
  const lines = contours(clear, width, height, { sigma: Math.max(0.8, side / 720), length: side / 120 });
  const strokes = areasOf(
    kindsOf(lines, (line) => (line > LINE ? 1 : 0)),
    width,
  );
  const sizes = sizesOf(strokes);
  return lines.map((line, pixel) =>
    sizes[strokes.of[pixel]!]! > side ** 2 / 9000 ? line : Math.min(line, LINE / 2),
  );
}

/** Shade begins to show dots where it is darker than the first, and is black where it is darker than the second. */
const SHADE = 0.36;
const BLACK = 0.06;

/** How much the dots of a printed shade leave of the light. They stand on a grid that is turned by 45 degrees. */
function screened(x: number, y: number, cell: number, tone: number): number {
  const u = (x + y) / Math.SQRT2 / cell;
  const v = (x - y) / Math.SQRT2 / cell;
  const away = cell * Math.sqrt((u - Math.floor(u) - 0.5) ** 2 + (v - Math.floor(v) - 0.5) ** 2);
  const radius = 0.66 * cell * Math.sqrt(Math.min(1, (SHADE - tone) / 0.3));
  return 1 - 0.42 * clamp01(radius - away + 0.5);
}

/** How dark a picture is to the eye. Strong colours are never black, however little light they have. */
function shadeOf({ width, height, side }: Reduced, [reds, greens, blues]: readonly Channel[]): Channel {
  const value = lumaOf([reds!, greens!, blues!]).map(
    (tone, pixel) => (tone + Math.max(reds![pixel]!, greens![pixel]!, blues![pixel]!)) / 2,
  );
  const drawn = drawnLight(value, width, height, { reach: side / 25, lift: 0.5 });
  return gauss(drawn, width, height, side / 300);
}

/** Inked lines round flat, clear colours, with dots in the shade. */
export function modernComic(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const small = reduced(picture, 900);
  const colours = calmColours(small);
  const flat = paintFlat(picture, small, celRegions(small, colours));
  const shade = enlarged(shadeOf(small, colours), small, picture);
  const lines = enlarged(linesOf(small), small, picture);
  const cell = Math.max(5, longSide(picture) / 120);
  for (let y = 0, pixel = 0, i = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++, i += 4) {
      const tone = shade[pixel]!;
      const line = Math.max(flat[i + 3]! / 255, clamp01((lines[pixel]! - LINE) / 2));
      const inked = Math.max(line, clamp01(200 * (BLACK - tone)));
      const left = (1 - 0.94 * inked) * (tone < SHADE ? screened(x, y, cell, tone) : 1);
      put(data, pixel, flat[i]! * left, flat[i + 1]! * left, flat[i + 2]! * left);
    }
}
