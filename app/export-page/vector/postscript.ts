import type { Segment } from './path-segments.ts';

/** A number as PostScript reads it, to a thousandth; what isn't one counts as nothing. */
export const num = (value: number): string =>
  Number.isFinite(value) ? `${Math.round(value * 1000) / 1000 || 0}` : '0';

/** Scales are small numbers: a photo of 6,000 pixels may be as wide as a stamp. */
const exact = (value: number): string => `${Number(value.toPrecision(9)) || 0}`;

export const concat = ({ a, b, c, d, e, f }: DOMMatrixReadOnly): string =>
  `[${[a, b, c, d, e, f].map(exact).join(' ')}] concat`;

const OPERATORS = { M: 'moveto', L: 'lineto', C: 'curveto', Z: 'closepath' };

export const pathToPs = (segments: readonly Segment[]): string =>
  segments.map(([type, ...numbers]) => [...numbers.map(num), OPERATORS[type]].join(' ')).join('\n');

const CODES = new Uint8Array(5);

/** Bytes as plain text, in the form that PostScript calls ASCII85. */
export function ascii85(bytes: Uint8Array): string {
  const text = new Uint8Array(Math.ceil(bytes.length / 4) * 5.1 + 8);
  let [at, line] = [0, 0];
  const whole = bytes.length - (bytes.length % 4);
  const put = (from: number, count: number): void => {
    let value = 0;
    for (let index = 0; index < 4; index++) value = value * 256 + (bytes[from + index] ?? 0);
    if (value === 0 && count === 5) {
      text[at++] = 122; // "z"
      line++;
    } else {
      for (let index = 4; index >= 0; index--) {
        CODES[index] = 33 + (value % 85);
        value = Math.floor(value / 85);
      }
      for (let index = 0; index < count; index++) text[at++] = CODES[index]!;
      line += count;
    }
    if (line < 72) return;
    text[at++] = 10;
    line = 0;
  };
  for (let from = 0; from < whole; from += 4) put(from, 5);
  if (whole < bytes.length) put(whole, bytes.length - whole + 1);
  return `${new TextDecoder('latin1').decode(text.subarray(0, at))}~>`;
}
