import type { CollageProject } from '@vantelle/design-format/collage/index';
import type { Context2D } from '../video/host.ts';

const HOLES = '#f2efe6';

/** Draws the holes of a film strip along the longer sides of a page, in its margin. */
export function drawFilmStrip(g: Context2D, { width, height, margin }: CollageProject): void {
  const isWide = width >= height;
  const [long, short] = isWide ? [width, height] : [height, width];
  const band = Math.max(8, margin);
  const hole = 0.32 * band;
  const pitch = 1.9 * hole;
  g.beginPath();
  for (const edge of [band / 2, short - band / 2])
    for (let along = pitch / 2; along < long - hole / 2; along += pitch) {
      const [x, y] = isWide ? [along, edge] : [edge, along];
      g.roundRect(x - hole / 2, y - hole / 2, hole, 1.3 * hole, 0.22 * hole);
    }
  g.fillStyle = HOLES;
  g.fill();
}
