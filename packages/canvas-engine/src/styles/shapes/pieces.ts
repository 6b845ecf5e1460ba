import { areasOf } from '../areas.ts';
import type { Channel, Rgb } from '../pixels.ts';

/** What was cut out of a sheet in one go. */
export interface Piece {
  /** The sheet's place, from dark to light. */
  level: number;
  colour: Rgb;
}

/** How much of a piece's colour is its own; the rest is that of its sheet. */
const OWN = 0.75;

type Sum = [red: number, green: number, blue: number, count: number];

const mix = (own: Sum, sheet: Sum, at: 0 | 1 | 2): number =>
  (OWN * own[at]) / Math.max(1, own[3]) + ((1 - OWN) * sheet[at]) / Math.max(1, sheet[3]);

/** All pieces, and which one each pixel lies on. Behind them come whole sheets, for pixels that lie on no piece. */
export function piecesOf(
  [reds, greens, blues]: readonly Channel[],
  levels: Uint8Array,
  width: number,
  count: number,
): { pieces: Piece[]; pieceAt: Int32Array } {
  const areas = areasOf(levels, width);
  const empty = (): Sum => [0, 0, 0, 0];
  const sheets = Array.from({ length: count }, empty);
  const found = Array.from({ length: areas.count }, () => ({ level: 0, sum: empty() }));
  for (let pixel = 0; pixel < levels.length; pixel++) {
    const level = levels[pixel]!;
    const piece = found[areas.of[pixel]!]!;
    piece.level = level;
    for (const sum of [piece.sum, sheets[level]!]) {
      sum[0] += reds![pixel]!;
      sum[1] += greens![pixel]!;
      sum[2] += blues![pixel]!;
      sum[3]++;
    }
  }
  const pieces = [...found, ...sheets.map((sum, level) => ({ level, sum }))].map(({ level, sum }): Piece => {
    const sheet = sheets[level]!;
    return { level, colour: [mix(sum, sheet, 0), mix(sum, sheet, 1), mix(sum, sheet, 2)] };
  });
  return { pieces, pieceAt: areas.of };
}
