import { correction, generate, mode } from 'lean-qr';

export type QrLevel = 'L' | 'M' | 'Q' | 'H';

export interface QrLook {
  /** How much of the code may be covered or torn; more makes a finer code. */
  level?: QrLevel;
  /** The quiet zone round the code, in modules. */
  margin?: number;
  /** A square of this colour under the code and its quiet zone. */
  background?: string;
  color?: string;
}

const UNITS_PER_MODULE = 10;

/** What a code says before letters in UTF-8. Without it some readers take an é for a Chinese sign. */
const IN_UTF8 = mode.eci(26);

/** The dark modules of one row, a rectangle for each run of them. */
function runsOf(row: number, count: number, margin: number, isDark: (column: number) => boolean): string {
  let path = '';
  for (let column = 0; column < count; column++) {
    if (!isDark(column)) continue;
    const start = column;
    while (column + 1 < count && isDark(column + 1)) column++;
    const length = column - start + 1;
    path += `M${start + margin} ${row + margin}h${length}v1h-${length}z`;
  }
  return path;
}

/** A text as a QR code that stays sharp at every size; fails when no code is large enough for it. */
export function qrSvg(text: string, look: QrLook = {}): string {
  const { level = 'M', margin = 4, background, color = '#000000' } = look;
  const bytes = mode.bytes(new TextEncoder().encode(text));
  // Every reader understands plain letters, and not every one what would be said of them.
  const data = /\P{ASCII}/u.test(text) ? mode.multi(IN_UTF8, bytes) : bytes;
  const code = generate(data, { minCorrectionLevel: correction[level] });
  const count = code.size;
  const side = count + 2 * margin;
  const path = Array.from({ length: count }, (_, row) =>
    runsOf(row, count, margin, (column) => code.get(column, row)),
  ).join('');
  const pixels = side * UNITS_PER_MODULE;
  const ground = background ? `<rect width="${side}" height="${side}" fill="${background}"/>` : '';
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="0 0 ${side} ${side}" ` +
    `shape-rendering="crispEdges">${ground}<path d="${path}" fill="${color}"/></svg>`
  );
}
