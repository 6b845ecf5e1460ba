import type { SceneCanvas } from '../contracts.ts';

interface Place {
  x: number;
  y: number;
}

/** Shows on light and on dark pages, and is seldom a design's own. */
const GUIDE_COLOUR = '#e8368f';

const cleared = new WeakSet<SceneCanvas>();

/**
 * Wipes the layer above the page before each drawing of the page: whoever paints on it paints again afterwards. A stroke
 * or a selection rectangle that is being drawn stays.
 */
export function clearTopLayer(canvas: SceneCanvas): void {
  if (cleared.has(canvas)) return;
  cleared.add(canvas);
  canvas.on('before:render', () => {
    const { _isCurrentlyDrawing, _groupSelector } = canvas as unknown as Record<string, unknown>;
    if (canvas.contextTop && !_isCurrentlyDrawing && !_groupSelector) canvas.clearContext(canvas.contextTop);
  });
}

/** Draws a level or upright line across the page on the layer above it, one whole screen pixel wide at every zoom. */
export function drawGuide(canvas: SceneCanvas, from: Place, to: Place): void {
  const ctx = canvas.contextTop;
  if (!ctx) return;
  const [zoomX, , , zoomY, shiftX, shiftY] = canvas.viewportTransform;
  const density = canvas.getRetinaScaling();
  const pixel = (value: number) => Math.floor(value * density);
  const [left, top] = [pixel(from.x * zoomX + shiftX), pixel(from.y * zoomY + shiftY)];
  const [right, bottom] = [pixel(to.x * zoomX + shiftX), pixel(to.y * zoomY + shiftY)];
  const width = Math.max(1, Math.round(density));
  ctx.save();
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  ctx.fillStyle = GUIDE_COLOUR;
  ctx.fillRect(left, top, Math.max(width, right - left), Math.max(width, bottom - top));
  ctx.restore();
}
