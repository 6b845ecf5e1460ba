import type { StrokePoint } from '@vantelle/design-format/ink/points';

const SVG = 'http://www.w3.org/2000/svg';

/** Points along each line of path data, about a step apart and with both ends. */
export function sampleRuns(d: string, step: number): StrokePoint[][] {
  return (d.match(/M[^M]*/g) ?? []).map((piece) => {
    const path = document.createElementNS(SVG, 'path');
    path.setAttribute('d', piece);
    const length = path.getTotalLength();
    const count = Math.max(2, Math.ceil(length / step));
    return Array.from({ length: count + 1 }, (_, index) => {
      const { x, y } = path.getPointAtLength((length * index) / count);
      return { x, y };
    });
  });
}
