/** A length that no picture has. */
const FAR = 1e6;

/** The distance of each pixel to the nearest solid one in its row, and no more than FAR. */
function alongRows(alpha: (pixel: number) => number, width: number, height: number): Float32Array {
  const distance = new Float32Array(width * height);
  for (let row = 0; row < height; row++) {
    const start = row * width;
    let last = FAR;
    for (let x = 0; x < width; x++) distance[start + x] = last = alpha(start + x) > 127 ? 0 : last + 1;
    last = FAR;
    for (let x = width - 1; x >= 0; x--) {
      last = Math.min(distance[start + x]!, last + 1);
      distance[start + x] = last;
    }
  }
  return distance;
}

/**
 * The distance of each pixel to the nearest one that is more than half solid, in pixels. `alpha` tells how solid a pixel
 * is, from 0 to 255. Down each column the nearest row is the lowest of the parabolas that stand on the rows.
 */
export function solidDistance(alpha: (pixel: number) => number, width: number, height: number): Float32Array {
  const rows = alongRows(alpha, width, height);
  const squares = new Float64Array(height);
  const at = new Int32Array(height);
  const from = new Float64Array(height + 1);
  for (let x = 0; x < width; x++) {
    for (let y = 0; y < height; y++) squares[y] = rows[y * width + x]! ** 2;
    let top = 0;
    at[0] = 0;
    from[0] = -Infinity;
    for (let y = 1; y < height; y++) {
      let meet = crossing(squares, at[top]!, y);
      while (meet <= from[top]!) meet = crossing(squares, at[--top]!, y);
      at[++top] = y;
      from[top] = meet;
    }
    from[top + 1] = Infinity;
    for (let y = 0, near = 0; y < height; y++) {
      while (from[near + 1]! < y) near++;
      rows[y * width + x] = Math.sqrt((y - at[near]!) ** 2 + squares[at[near]!]!);
    }
  }
  return rows;
}

/** Where the parabola of a later row goes below that of an earlier one. */
const crossing = (squares: Float64Array, early: number, late: number): number =>
  (squares[late]! + late * late - squares[early]! - early * early) / (2 * (late - early));
