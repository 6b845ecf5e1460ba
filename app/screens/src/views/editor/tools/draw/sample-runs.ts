import type { StrokePoint } from '@vantelle/design-format/ink/points';

const SVG = 'http://www.w3.org/2000/svg';

/** A closed line goes on over its beginning by so many points: the strands of a texture leave a gap where they end. */
const OVERLAP = 4;

/** Points along each line of path data, about a step apart and with both ends. */
export function sampleRuns(d: string, step: number): StrokePoint[][] {
  return (d.match(/M[^M]*/g) ?? []).map((piece) => {
    const path = document.createElementNS(SVG, 'path');
    path.setAttribute('d', piece);
    const length = path.getTotalLength();
    const count = Math.max(2, Math.ceil(length / step));
    const isClosed = piece.trimEnd().endsWith('Z');
    return Array.from({ length: count + 1 + (isClosed ? OVERLAP : 0) }, (_, index) => {
      const way = (length * index) / count;
      const { x, y } = path.getPointAtLength(isClosed ? way % length : way);
      return { x, y };
    });
  });
}
