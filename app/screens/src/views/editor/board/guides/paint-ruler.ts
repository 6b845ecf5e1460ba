import type { Tick } from './ruler-scale.ts';

/** What a ruler shows, in screen pixels from its beginning. */
export interface RulerMarks {
  ticks: readonly Tick[];
  /** Where the page begins and ends. */
  page: readonly [number, number];
  guides: readonly number[];
  bleed: readonly number[];
}

const GUIDE_COLOUR = '#00b3ff';
const BLEED_COLOUR = '#e5484d';
const LONG = { half: 8, minor: 5 };
const MARK = 6;

/** Draws a level ruler; an upright one is the same, turned and mirrored. Its colours are the element's own. */
export function paintRuler(
  canvas: HTMLCanvasElement,
  { ticks, page, guides, bleed }: RulerMarks,
  isUpright: boolean,
): void {
  const density = window.devicePixelRatio || 1;
  const { clientWidth, clientHeight } = canvas;
  const width = Math.round(clientWidth * density);
  const height = Math.round(clientHeight * density);
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d')!;
  const { color, outlineColor } = getComputedStyle(canvas);
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.clearRect(0, 0, width, height);
  if (isUpright) context.setTransform(0, density, density, 0, 0, 0);
  else context.scale(density, density);
  const thick = isUpright ? clientWidth : clientHeight;
  const long = isUpright ? clientHeight : clientWidth;

  context.fillStyle = outlineColor;
  context.fillRect(page[0], 0, page[1] - page[0], thick);
  Object.assign(context, { strokeStyle: color, lineWidth: 1 });
  context.beginPath();
  for (const { at, kind } of ticks) {
    if (at < -1 || at > long + 1) continue;
    const place = Math.round(at) + 0.5;
    context.moveTo(place, thick);
    context.lineTo(place, kind === 'major' ? 2 : thick - LONG[kind]);
  }
  context.stroke();
  drawLabels(context, ticks, color, isUpright, density);
  context.fillStyle = GUIDE_COLOUR;
  for (const at of guides) {
    context.beginPath();
    context.moveTo(at - 4, thick);
    context.lineTo(at, thick - MARK);
    context.lineTo(at + 4, thick);
    context.fill();
  }
  context.fillStyle = BLEED_COLOUR;
  for (const at of bleed) context.fillRect(Math.round(at), thick - MARK, 1, MARK);
}

function drawLabels(
  context: CanvasRenderingContext2D,
  ticks: readonly Tick[],
  colour: string,
  isUpright: boolean,
  density: number,
): void {
  Object.assign(context, {
    fillStyle: colour,
    font: '9px system-ui, -apple-system, sans-serif',
    textBaseline: 'top',
  });
  for (const { at, label } of ticks) {
    if (!label) continue;
    // Words are turned, never mirrored.
    if (isUpright) context.setTransform(0, density, -density, 0, 10 * density, (at + 3) * density);
    else context.setTransform(density, 0, 0, density, (at + 3) * density, 2 * density);
    context.fillText(label, 0, 0);
  }
  if (isUpright) context.setTransform(0, density, density, 0, 0, 0);
  else context.setTransform(density, 0, 0, density, 0, 0);
}
