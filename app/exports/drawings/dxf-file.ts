import type { DxfLine } from '../../export-page/vector/svg-to-dxf-lines.ts';

/** Millimetres: points that are nearer than this, across and down, are one to a blade. */
const SAME = 0.001;

const isSame = (x: number, y: number, otherX: number, otherY: number): boolean =>
  Math.abs(x - otherX) < SAME && Math.abs(y - otherY) < SAME;

/** A line without repeated and unreadable points; null when nothing is left to cut. */
function tidy({ points, closed }: DxfLine): DxfLine | null {
  const kept: number[] = [];
  for (let at = 0; at + 1 < points.length; at += 2) {
    const x = points[at]!;
    const y = points[at + 1]!;
    if (!Number.isFinite(x) || !Number.isFinite(y)) continue;
    if (kept.length === 0 || !isSame(x, y, kept.at(-2)!, kept.at(-1)!)) kept.push(x, y);
  }
  if (closed && kept.length >= 4 && isSame(kept[0]!, kept[1]!, kept.at(-2)!, kept.at(-1)!)) kept.splice(-2);
  return kept.length < 4 ? null : { points: kept, closed: closed && kept.length >= 6 };
}

type Pair = readonly [code: number, value: string | number];

const write = (value: string | number): string =>
  typeof value === 'string' ? value : `${Math.round(value * 10_000) / 10_000 || 0}`;

const HEADER: readonly Pair[] = [
  [0, 'SECTION'],
  [2, 'HEADER'],
  [9, '$ACADVER'],
  [1, 'AC1009'],
  // Millimetres.
  [9, '$INSUNITS'],
  [70, 4],
  [9, '$MEASUREMENT'],
  [70, 1],
  [9, '$EXTMIN'],
  [10, 0],
  [20, 0],
  [9, '$EXTMAX'],
];

const LAYER: Pair = [8, '0'];

function polyline({ points, closed }: DxfLine): Pair[] {
  const vertices = points.flatMap((x, at): Pair[] =>
    at % 2 ? [] : [[0, 'VERTEX'], LAYER, [10, x], [20, points[at + 1]!], [30, 0]],
  );
  const begin: Pair[] = [[0, 'POLYLINE'], LAYER, [66, 1], [10, 0], [20, 0], [30, 0], [70, closed ? 1 : 0]];
  return [...begin, ...vertices, [0, 'SEQEND'], LAYER];
}

/** Lines as a DXF file of the oldest kind that is still in use, which the pickiest cutting machines read. */
export function polylinesToDxf(page: { polylines: readonly DxfLine[]; width: number; height: number }): {
  text: string;
  lines: number;
} {
  const lines = page.polylines.map(tidy).filter((line) => line !== null);
  const pairs: Pair[] = [
    ...HEADER,
    [10, page.width],
    [20, page.height],
    [0, 'ENDSEC'],
    [0, 'SECTION'],
    [2, 'ENTITIES'],
    ...lines.flatMap(polyline),
    [0, 'ENDSEC'],
    [0, 'EOF'],
  ];
  return {
    text: pairs.map(([code, value]) => `${code}\r\n${write(value)}\r\n`).join(''),
    lines: lines.length,
  };
}
