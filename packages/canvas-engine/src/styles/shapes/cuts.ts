import type { Grid } from '../pixels.ts';
import type { Sheets } from './sheets.ts';

/** What shows at a pixel: the piece on it, the one beside it, and how much of the pixel the first covers. */
export type CutPainter = (pixel: number, first: number, second: number, cover: number) => void;

/** The four pixels of the areas that a pixel of the picture lies between, and where between them. */
interface Place {
  corners: [number, number, number, number];
  u: number;
  v: number;
}

/** Goes through the pixels of a picture of any size; the borders between areas are smooth curves in each. */
export function eachCut(sheets: Sheets, { width, height }: Grid, paint: CutPainter): void {
  const { levels, pieceAt } = sheets;
  const across = sheets.width / width;
  const down = sheets.height / height;
  const right = sheets.width > 1 ? 1 : 0;
  const below = sheets.height > 1 ? sheets.width : 0;
  const place: Place = { corners: [0, 0, 0, 0], u: 0, v: 0 };
  for (let y = 0, pixel = 0; y < height; y++) {
    const v = Math.min(sheets.height - 1, Math.max(0, (y + 0.5) * down - 0.5));
    const row = Math.max(0, Math.min(sheets.height - 2, Math.floor(v)));
    for (let x = 0; x < width; x++, pixel++) {
      const u = Math.min(sheets.width - 1, Math.max(0, (x + 0.5) * across - 0.5));
      const column = Math.max(0, Math.min(sheets.width - 2, Math.floor(u)));
      const a = row * sheets.width + column;
      const b = a + right;
      const c = a + below;
      const d = a + right + below;
      const level = levels[a];
      if (level === levels[b] && level === levels[c] && level === levels[d])
        paint(pixel, pieceAt[a]!, pieceAt[a]!, 1);
      else {
        place.corners = [a, b, c, d];
        place.u = u - column;
        place.v = v - row;
        paintBorder(sheets, place, across, pixel, paint);
      }
    }
  }
}

function paintBorder(sheets: Sheets, place: Place, step: number, pixel: number, paint: CutPainter): void {
  const { corners, u, v } = place;
  const [a, b, c, d] = corners;
  let [first, second, most, next] = [0, 0, -1, -1];
  for (let level = 0; level < sheets.shares.length; level++) {
    const share = sheets.shares[level]!;
    const top = share[a]! * (1 - u) + share[b]! * u;
    const value = top * (1 - v) + (share[c]! * (1 - u) + share[d]! * u) * v;
    if (value > most) [second, next, first, most] = [first, most, level, value];
    else if (value > next) [second, next] = [level, value];
  }
  const away = (most - next) / (slopeAt(sheets, place, first, second) * step + 1e-6);
  paint(pixel, pieceOf(sheets, corners, first), pieceOf(sheets, corners, second), Math.min(1, 0.5 + away));
}

/** How fast one level gives way to the other. */
function slopeAt({ shares }: Sheets, { corners, u, v }: Place, first: number, second: number): number {
  const one = shares[first]!;
  const other = shares[second]!;
  const [a, b, c, d] = corners.map((at) => one[at]! - other[at]!) as Place['corners'];
  return Math.hypot((b - a) * (1 - v) + (d - c) * v, (c - a) * (1 - u) + (d - b) * u);
}

function pieceOf(
  { levels, pieceAt, pieces, shares }: Sheets,
  corners: Place['corners'],
  level: number,
): number {
  for (const at of corners) if (levels[at] === level) return pieceAt[at]!;
  return pieces.length - shares.length + level;
}
