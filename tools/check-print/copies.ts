import type { Size } from '@vantelle/design-format';

/** Where something lies on a sheet, in inches from its top left corner. */
export interface Copy extends Size {
  left: number;
  top: number;
}

/** Browsers clip at whole pixels. */
const TOLERATED = 0.05;
const POINTS = 72;

const inches = (points: number): number => Math.round((points / POINTS) * 1000) / 1000;

/** The box of an outline with straight sides, once it lies where its transform puts it. */
function boxOf(transform: string, outline: string): Copy {
  const [a, b, c, d, e, f] = transform.split(' ').map(Number) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  const corners = [...outline.matchAll(/x="([^"]+)" y="([^"]+)"/g)].map(
    ([, x, y]) => [Number(x), Number(y)] as const,
  );
  const across = corners.map(([x, y]) => x * a + y * c + e);
  const down = corners.map(([x, y]) => x * b + y * d + f);
  const left = Math.min(...across);
  const top = Math.min(...down);
  return {
    left: inches(left),
    top: inches(top),
    width: inches(Math.max(...across) - left),
    height: inches(Math.max(...down) - top),
  };
}

const isNear = (one: number, other: number): boolean => Math.abs(one - other) <= TOLERATED;

/**
 * The copies on each sheet, from the top left one on. Whatever is drawn of a copy is clipped to its size, and `trace`, what
 * `mutool trace` says of a PDF, names each clip.
 */
export function copiesOnSheets(trace: string, copy: Size): Copy[][] {
  return trace
    .split('<page ')
    .slice(1)
    .map((sheet) => {
      const clips = sheet.matchAll(/<clip_path [^>]*transform="([^"]+)">([^]*?)<\/clip_path>/g);
      const found: Copy[] = [];
      for (const [, transform, outline] of clips) {
        const box = boxOf(transform!, outline!);
        const isCopy = isNear(box.width, copy.width) && isNear(box.height, copy.height);
        const isKnown = found.some(({ left, top }) => isNear(left, box.left) && isNear(top, box.top));
        if (isCopy && !isKnown) found.push(box);
      }
      return found.toSorted((one, other) => one.top - other.top || one.left - other.left);
    });
}

/** How far apart the left edges of the copies may be that are cut in one go. */
const STRAIGHT = 0.02;

/** Inches between the leftmost and the rightmost left edge of the copies. */
export function spreadOf(sheets: readonly Copy[][]): number {
  const lefts = sheets.flat().map(({ left }) => left);
  return lefts.length ? Math.round((Math.max(...lefts) - Math.min(...lefts)) * 1000) / 1000 : 0;
}

/** What is wrong with where the copies lie; empty when they stand in one column. */
export function faultOf(sheets: readonly Copy[][]): string {
  const apart = spreadOf(sheets);
  if (apart > STRAIGHT) return `the copies do not line up — ${apart}in apart`;
  const empty = sheets.findIndex((copies) => !copies.length);
  return !sheets.length || empty >= 0 ? `sheet ${Math.max(empty, 0) + 1} holds no copy` : '';
}
