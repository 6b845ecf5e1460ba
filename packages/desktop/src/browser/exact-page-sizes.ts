import type { Size } from '../types.ts';

const PAGE_BOX = /^\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/;
const LONGEST_BOX = 60;
/** The browser rounds the sizes of printed pages to steps of up to a point. */
const ROUNDING = 1;

/** Gives the pages of a printed document the exact size that was asked for, in points, measured from the top left. */
export function exactPageSizes(pdf: Buffer, { width, height }: Size): Buffer {
  const start = '/MediaBox [0 0 ';
  for (let at = pdf.indexOf(start); at >= 0; at = pdf.indexOf(start, at + 1)) {
    const [old, ...printed] = PAGE_BOX.exec(pdf.toString('latin1', at, at + LONGEST_BOX)) ?? [];
    if (!old) continue;
    const [printedWidth, printedHeight] = printed.map(Number) as [number, number];
    if (Math.abs(printedWidth - width) > ROUNDING || Math.abs(printedHeight - height) > ROUNDING) continue;
    pdf.write(exactBox(old, printedHeight, { width, height }), at, 'latin1');
  }
  return pdf;
}

/** The new box takes the old one's room, so that the places of everything behind it stay right. */
function exactBox(old: string, printedHeight: number, { width, height }: Size): string {
  for (let digits = 5; digits >= 0; digits--) {
    const short = (value: number): string => String(Number(value.toFixed(digits)));
    const box = `/MediaBox [0 ${short(printedHeight - height)} ${short(width)} ${short(printedHeight)}]`;
    if (box.length <= old.length) return box.padEnd(old.length);
  }
  return old;
}
