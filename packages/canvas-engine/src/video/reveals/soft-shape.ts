import type { MaskFrame } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { softLayer } from '../kit/soft-layer.ts';

/** Pixels along the longer side, and for each unit that an edge is blurred by. */
const MOST_PIXELS = 480;
const PIXELS = 3;

/** How far it is from the middle of a clip to the corners of what is drawn round it. */
export const farthest = ({ w, h, pad }: MaskFrame): number => Math.hypot(w / 2 + pad, h / 2 + pad);

/** Fills a shape about the clip's middle whose edge is soft over a width. */
export function softShape(
  g: Context2D,
  frame: MaskFrame,
  soft: number,
  trace: (layer: Context2D) => void,
): void {
  const { w, h, pad, scale } = frame;
  const fill = (layer: Context2D): void => {
    layer.fillStyle = '#ffffff';
    layer.beginPath();
    trace(layer);
    layer.fill();
  };
  if (soft * scale < 6) return fill(g);
  const blur = soft / 4;
  const width = w + 2 * pad;
  const height = h + 2 * pad;
  const fine = Math.min(MOST_PIXELS, (PIXELS * Math.max(width, height)) / blur);
  const draw = (layer: Context2D): void => {
    layer.filter = `blur(${(blur * fine) / Math.max(width, height)}px)`;
    fill(layer);
  };
  softLayer(g, { x: -width / 2, y: -height / 2, width, height }, draw, { fine });
}
