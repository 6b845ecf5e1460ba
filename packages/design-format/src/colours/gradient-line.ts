/** Two points in an object's own box, measured from its top left corner. */
export interface GradientLine {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** The line that a gradient of this angle runs along: 0 degrees from right to left, 90 from bottom to top. */
export function gradientLine(angle: number, width: number, height: number): GradientLine {
  const radians = ((Math.trunc(angle + 270) - 270) * Math.PI) / 180;
  const x = 50 * Math.cos(radians);
  const y = 50 * Math.sin(radians);
  const along = (percent: number, side: number) => (Math.round(percent) * side) / 100;
  return {
    x1: along(50 + x, width),
    y1: along(50 + y, height),
    x2: along(50 - x, width),
    y2: along(50 - y, height),
  };
}
