import { longSide, meanOf, type Channel, type Grid, type PixelBuffer } from './pixels.ts';

/** A picture of which only every so many pixels are looked at: what somebody draws by has no need of more. */
export interface Reduced extends Grid {
  /** Its longer side. */
  side: number;
  /** So many pixels of the picture, each way, make one of its own. */
  times: number;
  colours: [Channel, Channel, Channel];
}

/** Reduces a picture by a whole number, so that its longer side comes near this one. */
export function reduced(picture: PixelBuffer, side: number): Reduced {
  const times = Math.max(1, Math.round(longSide(picture) / side));
  const width = Math.ceil(picture.width / times);
  const height = Math.ceil(picture.height / times);
  const colours = [0, 1, 2].map(() => new Float32Array(width * height)) as Reduced['colours'];
  for (let row = 0, place = 0; row < height; row++)
    for (let column = 0; column < width; column++, place++) {
      const left = column * times;
      const top = row * times;
      const right = Math.min(picture.width, left + times);
      const bottom = Math.min(picture.height, top + times);
      const mean = meanOf(picture, [left, right, top, bottom]);
      for (const at of [0, 1, 2] as const) colours[at][place] = mean[at];
    }
  return { width, height, side: longSide(picture) / times, times, colours };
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
