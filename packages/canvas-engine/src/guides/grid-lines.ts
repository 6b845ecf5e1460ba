import type { SceneCanvas } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { Line } from '../scene.ts';

const TAG = 'grid_lines';

/** Shows lines across the page where the host wants them, above all elements. They are never stored. */
export function initGridlines(canvas: SceneCanvas): void {
  let isShow = false;
  let verticalLines: readonly number[] = [];
  let horizontalLines: readonly number[] = [];
  let colour = '#f44afe';

  const drawLines = (): void => {
    canvas.remove(...canvas.getObjects().filter((object) => object.qtvTagId === TAG));
    if (!isShow) return;
    const { width, height } = pageSize(canvas);
    const look = {
      stroke: colour,
      strokeWidth: 1 / canvas.getZoom(),
      strokeUniform: true,
      selectable: false,
      evented: false,
      excludeFromExport: true,
    };
    const upright = verticalLines.map((x) => new Line([x + 0.5, 0, x + 0.5, height], look));
    const level = horizontalLines.map((y) => new Line([0, y + 0.5, width, y + 0.5], look));
    const lines = [...upright.toReversed(), ...level.toReversed()];
    canvas.add(...lines.map((line) => Object.assign(line, { qtvTagId: TAG })));
  };

  canvas.on('qtv_grid_lines_updated', (lines) => {
    isShow = lines.is_show;
    [verticalLines, horizontalLines] = [lines.v ?? [], lines.h ?? []];
    colour = lines.color || colour;
    drawLines();
  });
  canvas.on('qtv_sorted', drawLines);
}
