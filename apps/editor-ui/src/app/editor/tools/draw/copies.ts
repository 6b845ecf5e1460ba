import type { Matrix } from './symmetry.ts';

const PLACE = /(-?[\d.]+) (-?[\d.]+)/g;

/** Path data once for each way in which a copy lies. It names corners and handles only, no lengths or arcs. */
export const mirroredData = (d: string, copies: readonly Matrix[]): string =>
  copies.map((copy) => moved(isMirrored(copy) ? backwards(d) : d, copy)).join(' ');

const isMirrored = ([a, b, c, d]: Matrix): boolean => a * d - b * c < 0;

/** Filled outlines that run against each other would leave a hole where they overlap. */
function backwards(d: string): string {
  if (!d.endsWith('Z') || /[CQ]/.test(d)) return d;
  const corners = d.match(PLACE)!.toReversed();
  return `M ${corners.join(' L ')} Z`;
}

function moved(d: string, [a, b, c, dd, e, f]: Matrix): string {
  const written = (value: number): string => String(Number(value.toFixed(2)));
  return d.replace(
    PLACE,
    (_pair, x: string, y: string) =>
      `${written(a * Number(x) + c * Number(y) + e)} ${written(b * Number(x) + dd * Number(y) + f)}`,
  );
}
