/*
 * Fades each pixel, replaces it with paper where it lies outside a noisy border, and blends tape
 * over the result. Each pixel depends only on its own old colour and position, so the picture can
 * be rewritten in place. The seeded random numbers are drawn only for paper pixels, in scan order.
 */
import { fbm, noise2, rng } from '../noise.ts';
import { longSide, put, type PixelBuffer } from '../pixels.ts';

const TAPE = [238, 226, 186] as const;
/** The tape's turn, in radians. */
const TURN = -0.12;

type Colour = [red: number, green: number, blue: number];

/** A warm, faded print with a torn border, held by a strip of tape. */
export function scrapbook(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const side = longSide(picture);
  const border = 0.05 * Math.min(width, height);
  const random = rng(5);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      let colour = faded(data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!);
      const edge = Math.min(x, y, width - 1 - x, height - 1 - y);
      // Noise from 0 to 1 puts the tear at most 1.6 borders deep, so pixels beyond that and the
      // shadow strip skip the costly noise.
      const isNearBorder = edge < 1.6 * border + Math.max(1, side / 400);
      const torn = isNearBorder ? border * (1 + 1.2 * (fbm((40 * x) / side, (40 * y) / side, 9) - 0.5)) : 0;
      if (edge < torn) colour = paper(250 - 10 * random());
      else if (isNearBorder && edge < torn + Math.max(1, side / 400))
        colour = colour.map((value) => value * 0.8) as Colour;
      const cover = tapeAt(x - 0.5 * width, y - border, 0.15 * width, 0.04 * Math.min(width, height));
      const shown = (at: 0 | 1 | 2): number => colour[at] + (TAPE[at] - colour[at]) * cover;
      put(data, pixel, shown(0), shown(1), shown(2));
    }
}

const paper = (light: number): Colour => [light, light - 3, light - 10];

function faded(red: number, green: number, blue: number): Colour {
  const sepia = [
    0.393 * red + 0.769 * green + 0.189 * blue,
    0.349 * red + 0.686 * green + 0.168 * blue,
    0.272 * red + 0.534 * green + 0.131 * blue,
  ] as const;
  return [
    (0.7 * red + 0.3 * sepia[0]) * 0.86 + 26,
    (0.7 * green + 0.3 * sepia[1]) * 0.86 + 22,
    (0.7 * blue + 0.3 * sepia[2]) * 0.86 + 14,
  ];
}

/** How much the tape covers, at a place measured from its middle. */
function tapeAt(dx: number, dy: number, halfLength: number, halfWidth: number): number {
  // Turns the offset into the tape's own axes, so that its tilted outline can be tested as a plain
  // rectangle.
  const along = dx * Math.cos(TURN) + dy * Math.sin(TURN);
  const across = -dx * Math.sin(TURN) + dy * Math.cos(TURN);
  if (Math.abs(along) >= halfLength || Math.abs(across) >= halfWidth) return 0;
  return 0.7 + (noise2(along / 6, across / 6, 4) - 0.5) * 0.1;
}
