import { rounded, sheetsOf, SIDE, type Sheets } from '../shapes/sheets.ts';
import { boxBlur } from '../blur.ts';
import { eachCut } from '../shapes/cuts.ts';
import { labOf, rgbOf } from '../shapes/lab.ts';
import { paperGrain } from '../shapes/paper.ts';
import { longSide, put, type Channel, type PixelBuffer, type Rgb } from '../pixels.ts';
import { readerFor } from '../shapes/shrink.ts';

const SHEETS = 11;
/** The longer side of a picture in which the paper's grain is as fine as its pixels. */
const GRAIN_SIDE = 1500;

/** Sheets of coloured card on each other, the light ones on top, under one light from the top left. */
export function paperCut(picture: PixelBuffer): void {
  const { data, width } = picture;
  const sheets = sheetsOf(picture, { colours: SHEETS, apart: 0.0036, calm: 1.15 });
  const papers = sheets.pieces.map(({ level, colour }) => ({ level, colour: card(colour) }));
  const shades = shadesOf(sheets);
  const shadeAt = readerFor(sheets, picture);
  const grain = paperGrain();
  const zoom = GRAIN_SIDE / longSide(picture);
  eachCut(sheets, picture, (pixel, first, second, cover) => {
    const x = pixel % width;
    const y = Math.floor(pixel / width);
    const one = papers[first]!;
    const other = papers[second]!;
    const fibre = 1 + grain(x * zoom, y * zoom);
    const near = shadeAt(shades[one.level]!, x, y) * cover * fibre;
    const far = cover < 1 ? shadeAt(shades[other.level]!, x, y) * (1 - cover) * fibre : 0;
    const shown = (at: 0 | 1 | 2): number => one.colour[at] * near + other.colour[at] * far;
    put(data, pixel, shown(0), shown(1), shown(2));
  });
}

function card(colour: Rgb): Rgb {
  const [light, red, yellow] = labOf(...colour);
  return rgbOf([0.27 + 0.7 * light, 1.1 * red, 1.1 * yellow]);
}

/** How light each sheet is at each pixel: those above it cast their shadows, and its own cut edge catches the light. */
function shadesOf({ width, height, shares }: Sheets): Channel[] {
  const unit = longSide({ width, height }) / SIDE;
  const shades: Channel[] = [];
  let above: Channel = new Float32Array(width * height);
  let shade: Channel = new Float32Array(width * height).fill(1);
  for (let sheet = shares.length - 1; sheet >= 0; sheet--) {
    const under = shade;
    const own = shares[sheet]!;
    above = above.map((value, pixel) => value + own[pixel]!);
    const before = moved(above, width, height, 1.5 * unit);
    shades[sheet] = under.map((value, pixel) => value * (1 + 0.16 * (above[pixel]! - before[pixel]!)));
    const near = moved(boxBlur(above, width, height, 1.8 * unit), width, height, 1.8 * unit);
    const far = moved(rounded(above, { width, height }, 6 * unit), width, height, 5 * unit);
    shade = under.map(
      (value, pixel) => Math.max(0.45, 1 - 0.3 * near[pixel]! - 0.22 * far[pixel]!) * (0.6 + 0.4 * value),
    );
  }
  return shades;
}

/** The same further down and to the right. */
function moved(values: Channel, width: number, height: number, by: number): Channel {
  const step = Math.max(1, Math.round(by));
  const result = new Float32Array(values.length);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++)
      result[pixel] = values[Math.max(0, y - step) * width + Math.max(0, x - step)]!;
  return result;
}
