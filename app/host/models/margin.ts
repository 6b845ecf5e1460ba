/**
 * How far a picture goes on beyond its edges while it is painted. The network takes what lies outside for black, and
 * paints a pale rim there, which fades over this many pixels. It halves the picture twice: a multiple of four keeps the
 * rows and columns that it takes together.
 */
const MARGIN = 32;

/** A side's length with its margins. */
export const widened = (length: number): number => length + 2 * MARGIN;

/** For each row or column with margins the one that it repeats: the picture is mirrored at its edges, however small. */
const mirrored = (length: number): number[] =>
  Array.from({ length: widened(length) }, (_, i) => {
    const turn = 2 * length;
    const at = (((i - MARGIN) % turn) + turn) % turn;
    return at < length ? at : turn - 1 - at;
  });

/** The colours of a picture with its margins, from 0 to 1. */
export function withMargin(rgb: Uint8Array, width: number, height: number): Float32Array {
  const columns = mirrored(width);
  const colours = new Float32Array(widened(width) * widened(height) * 3);
  let to = 0;
  for (const row of mirrored(height)) {
    for (const column of columns) {
      const from = (row * width + column) * 3;
      colours[to++] = rgb[from]! / 255;
      colours[to++] = rgb[from + 1]! / 255;
      colours[to++] = rgb[from + 2]! / 255;
    }
  }
  return colours;
}

/** The picture alone, of colours that have margins. */
export function withoutMargin(colours: Float32Array, width: number, height: number): Uint8Array {
  const rgb = new Uint8Array(width * height * 3);
  for (let row = 0; row < height; row++) {
    const start = ((row + MARGIN) * widened(width) + MARGIN) * 3;
    for (let i = 0; i < width * 3; i++)
      rgb[row * width * 3 + i] = Math.round(Math.min(1, Math.max(0, colours[start + i]!)) * 255);
  }
  return rgb;
}
