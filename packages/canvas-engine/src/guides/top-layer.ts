import type { SceneCanvas } from '../contracts.ts';

interface Place {
  x: number;
  y: number;
}

/** Shows on light and on dark pages, and is seldom a design's own. */
const GUIDE_COLOUR = '#e8368f';

/** The guides that a canvas shows now. */
const guides = new WeakMap<SceneCanvas, HTMLElement[]>();

/**
 * Wipes what lies above the page before each drawing of the page: whoever paints there paints again afterwards. A stroke
 * or a selection rectangle that is being drawn stays.
 */
export function clearTopLayer(canvas: SceneCanvas): void {
  if (guides.has(canvas)) return;
  guides.set(canvas, []);
  canvas.on('before:render', () => {
    for (const guide of guides.get(canvas)!.splice(0)) guide.remove();
    if (!canvas.contextTop) return;
    // Laying an empty canvas over the page takes longer than drawing a frame of a drag.
    const isDragging = !!canvas._currentTransform?.actionPerformed;
    canvas.upperCanvasEl.style.opacity = isDragging ? '0' : '';
    const { _isCurrentlyDrawing, _groupSelector } = canvas as unknown as Record<string, unknown>;
    if (!isDragging && !_isCurrentlyDrawing && !_groupSelector) canvas.clearContext(canvas.contextTop);
  });
}

/** Shows a level or upright line across the page until its next drawing, one whole screen pixel wide at every zoom. */
export function drawGuide(canvas: SceneCanvas, from: Place, to: Place): void {
  const [zoomX, , , zoomY, shiftX, shiftY] = canvas.viewportTransform;
  const density = canvas.getRetinaScaling();
  const pixel = (value: number) => Math.floor(value * density) / density;
  const [left, top] = [pixel(from.x * zoomX + shiftX), pixel(from.y * zoomY + shiftY)];
  const [right, bottom] = [pixel(to.x * zoomX + shiftX), pixel(to.y * zoomY + shiftY)];
  const thickness = Math.max(1, Math.round(density)) / density;
  const guide = document.createElement('div');
  guide.className = 'canvas-guide';
  Object.assign(guide.style, {
    position: 'absolute',
    left: `${left}px`,
    top: `${top}px`,
    width: `${Math.max(thickness, right - left)}px`,
    height: `${Math.max(thickness, bottom - top)}px`,
    background: GUIDE_COLOUR,
    pointerEvents: 'none',
  });
  canvas.wrapperEl.append(guide);
  guides.get(canvas)?.push(guide);
}
