import type { TextPathOption } from '../contracts.ts';

/** How far a curve's handles lie from its ends, in parts of the radius, to draw a quarter of a circle. */
const QUARTER = 0.5522847498;

/** A circle about 0, 0 from its lowest point on, clockwise. */
function circle(radius: number): string {
  const r = `${radius}`;
  const c = (radius * QUARTER).toFixed(5);
  return (
    `M0,${r} C-${c},${r} -${r},${c} -${r},0 -${r},-${c} -${c},-${r} 0,-${r}` +
    ` ${c},-${r} ${r},-${c} ${r},0 ${r},${c} ${c},${r} 0,${r}`
  );
}

/** One wave about 0, 0 that rises by `depth` first and falls by as much. */
function wave(half: number, depth: number): string {
  const quarter = half / 2;
  return (
    `M -${half} 0 C -${quarter} ${-depth} -${quarter} ${-depth} 0 0` +
    ` C ${quarter} ${depth} ${quarter} ${depth} ${half} 0`
  );
}

/** A curve through three points, or a straight line of this length without them. */
function custom(anchors: readonly number[] | undefined, length: number): string {
  if (!anchors || anchors.length < 6) return `M -${length / 2} 0 Q 0 0 ${length / 2} 0`;
  const [x0, y0, x1, y1, x2, y2] = anchors as [number, number, number, number, number, number];
  return `M ${x0} ${y0} Q ${2 * x1 - (x0 + x2) / 2} ${2 * y1 - (y0 + y2) / 2} ${x2} ${y2}`;
}

/** The line that a text runs along, as SVG path data about the text's middle; the empty text for an unknown kind. */
export function textPathData(option: TextPathOption, pageWidth: number): string {
  const { widthOfTextPath, heightOfTextPath } = option;
  switch (option.type) {
    case 'circle':
      return circle((pageWidth * (option.pathRadius ?? 20)) / 100);
    case 'wave':
      return wave(
        (widthOfTextPath / 2) * (1 + (option.pathWidthRadius ?? 0) / 100),
        (heightOfTextPath * (option.pathHeightRadius ?? 10)) / 100,
      );
    case 'custom':
      return custom(option.pathAnchors, widthOfTextPath);
    default:
      return '';
  }
}
