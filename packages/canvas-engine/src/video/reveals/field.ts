import type { MaskFrame } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { keptCanvas } from '../kept-canvas.ts';

const takeField = keptCanvas();

/** Pixels along the longer side. Fields are soft, so that more of them wouldn't show. */
const FINE = 240;

/** Paints a mask point by point; `show` tells how much of the clip is there at each place of its box. */
export function paintField(
  g: Context2D,
  { w, h, pad }: MaskFrame,
  show: (x: number, y: number) => number,
): void {
  const wide = w + 2 * pad;
  const high = h + 2 * pad;
  const step = Math.max(wide, high) / FINE;
  const columns = Math.ceil(wide / step);
  const rows = Math.ceil(high / step);
  const small = takeField(columns, rows, g);
  if (!small) return g.fillRect(-pad, -pad, wide, high);
  const image = small.createImageData(columns, rows);
  for (let row = 0, at = 3; row < rows; row++)
    for (let column = 0; column < columns; column++, at += 4)
      image.data[at] = 255 * show((column + 0.5) * step - pad, (row + 0.5) * step - pad);
  small.putImageData(image, 0, 0);
  g.drawImage(small.canvas, -pad, -pad, columns * step, rows * step);
}
