import type { Channel, Grid } from './pixels.ts';

/** Paper that a pen draws on: how much ink each pixel has, 0 to 1. */
export class InkSheet {
  readonly ink: Channel;
  readonly #width: number;
  readonly #height: number;

  constructor({ width, height }: Grid) {
    this.ink = new Float32Array(width * height);
    this.#width = width;
    this.#height = height;
  }

  /** A line that bends smoothly past these points, x and y in turn, as wide at each as told. */
  draw(points: readonly number[], wideAt: (point: number) => number): void {
    let [x, y] = [points[0]!, points[1]!];
    for (let at = 2; at < points.length; at += 2) {
      const fromX = points[at - 2]!;
      const fromY = points[at - 1]!;
      const toX = points[at]!;
      const toY = points[at + 1]!;
      const wide = wideAt(at / 2);
      const nearX = fromX + (toX - fromX) / 4;
      const nearY = fromY + (toY - fromY) / 4;
      const farX = toX - (toX - fromX) / 4;
      const farY = toY - (toY - fromY) / 4;
      this.#stroke(x, y, nearX, nearY, wide);
      this.#stroke(nearX, nearY, farX, farY, wide);
      [x, y] = [farX, farY];
    }
  }

  /** A straight stroke with round ends. */
  #stroke(x1: number, y1: number, x2: number, y2: number, wide: number): void {
    const ink = this.ink;
    const width = this.#width;
    const reach = wide / 2 + 0.5;
    const left = Math.max(0, Math.ceil(Math.min(x1, x2) - reach));
    const top = Math.max(0, Math.ceil(Math.min(y1, y2) - reach));
    const right = Math.min(width - 1, Math.max(x1, x2) + reach);
    const bottom = Math.min(this.#height - 1, Math.max(y1, y2) + reach);
    const dx = x2 - x1;
    const dy = y2 - y1;
    const share = 1 / (dx * dx + dy * dy || 1);
    // A line that is thinner than a pixel leaves less ink on it.
    const most = Math.min(1, Math.sqrt(wide));
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++) {
        const along = Math.min(1, Math.max(0, ((x - x1) * dx + (y - y1) * dy) * share));
        const ax = x - x1 - along * dx;
        const ay = y - y1 - along * dy;
        const covered = Math.min(most, reach - Math.sqrt(ax * ax + ay * ay));
        const pixel = y * width + x;
        if (covered > ink[pixel]!) ink[pixel] = covered;
      }
  }
}
