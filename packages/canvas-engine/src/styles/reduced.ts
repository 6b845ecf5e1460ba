import { longSide, type Channel, type PixelBuffer } from './pixels.ts';

/** A picture of which only every so many pixels are looked at: what somebody draws by has no need of more. */
export interface Reduced {
  width: number;
  height: number;
  /** Its longer side. */
  side: number;
  /** So many pixels of the picture, each way, make one of its own. */
  times: number;
  colours: [Channel, Channel, Channel];
}

/** Reduces a picture by a whole number, so that its longer side comes near this one. */
export function reduced(picture: PixelBuffer, side: number): Reduced {
  const times = Math.max(1, Math.round(longSide(picture) / side));
  const [width, height] = [Math.ceil(picture.width / times), Math.ceil(picture.height / times)];
  const colours = [0, 1, 2].map(() => new Float32Array(width * height)) as Reduced['colours'];
  for (let row = 0; row < height; row++)
    for (let column = 0; column < width; column++) meanInto(colours, row * width + column, picture, times);
  return { width, height, side: longSide(picture) / times, times, colours };
}

function meanInto(
  [reds, greens, blues]: Reduced['colours'],
  place: number,
  { data, width, height }: PixelBuffer,
  times: number,
): void {
  const columns = Math.ceil(width / times);
  const [left, top] = [(place % columns) * times, Math.floor(place / columns) * times];
  const [right, bottom] = [Math.min(width, left + times), Math.min(height, top + times)];
  let [red, green, blue] = [0, 0, 0];
  for (let y = top; y < bottom; y++)
    for (let x = left, i = 4 * (y * width + left); x < right; x++, i += 4) {
      red += data[i]!;
      green += data[i + 1]!;
      blue += data[i + 2]!;
    }
  const share = 1 / ((right - left) * (bottom - top));
  reds[place] = red * share;
  greens[place] = green * share;
  blues[place] = blue * share;
}

/** Values of a reduced picture for every pixel of the whole one, smooth between them. */
export function enlarged(
  values: Channel,
  { width: columns, height: rows, times }: Reduced,
  { width, height }: PixelBuffer,
): Channel {
  if (times === 1) return values;
  const result = new Float32Array(width * height);
  const line = new Float32Array(columns + 1);
  for (let y = 0; y < height; y++) {
    const place = Math.min(rows - 1, Math.max(0, (y + 0.5) / times - 0.5));
    const above = Math.floor(place) * columns;
    const below = Math.min(rows - 1, Math.floor(place) + 1) * columns;
    const share = place % 1;
    for (let x = 0; x < columns; x++) line[x] = values[above + x]! * (1 - share) + values[below + x]! * share;
    line[columns] = line[columns - 1]!;
    spread(line, result.subarray(y * width, (y + 1) * width), times);
  }
  return result;
}

/** One row of it. */
function spread(line: Channel, row: Channel, times: number): void {
  for (let x = 0; x < row.length; x++) {
    const place = Math.max(0, (x + 0.5) / times - 0.5);
    const from = place | 0;
    const value = line[from]!;
    row[x] = value + (line[from + 1]! - value) * (place - from);
  }
}
