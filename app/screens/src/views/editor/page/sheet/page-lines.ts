import { pageSize, type SceneCanvas } from '@vantelle/canvas-engine';

/** Positions of guides in page pixels. */
export interface GuidePlaces {
  v: readonly number[];
  h: readonly number[];
}

/** The distance of a grid's lines in page pixels. */
export interface GridLines {
  show: boolean;
  major: number;
  /** Finer lines between them; 0 for none. */
  minor: number;
}

const GUIDE_COLOUR = '#00b3ff';
const BLEED_COLOUR = '#e5484d';
const MAJOR_COLOUR = 'rgba(90, 98, 120, 0.55)';
const MINOR_COLOUR = 'rgba(120, 128, 150, 0.28)';
/** Grid lines nearer than this, in device pixels, would only be grey. */
const LEAST_GRID = 6;

/** The page in device pixels of the canvas element. */
function pageOnCanvas(canvas: SceneCanvas) {
  const density = canvas.getRetinaScaling();
  const [scaleX, , , scaleY, shiftX, shiftY] = canvas.viewportTransform;
  const { width, height } = pageSize(canvas);
  const line = Math.max(1, Math.round(density));
  /** Lines cover whole pixels: between two they would be pale and wide. */
  const sharp = (place: number): number => Math.round(place - line / 2) + line / 2;
  const x = (place: number): number => (place * scaleX + shiftX) * density;
  const y = (place: number): number => (place * scaleY + shiftY) * density;
  return { width, height, density, line, scale: scaleX * density, x, y, sharp };
}

type Sheet = ReturnType<typeof pageOnCanvas>;

/** Upright lines at these places and level ones at those, each across the whole page. */
function drawLines(context: CanvasRenderingContext2D, sheet: Sheet, { v, h }: GuidePlaces): void {
  const { x, y, sharp, width, height } = sheet;
  context.beginPath();
  for (const place of v) {
    context.moveTo(sharp(x(place)), y(0));
    context.lineTo(sharp(x(place)), y(height));
  }
  for (const place of h) {
    context.moveTo(x(0), sharp(y(place)));
    context.lineTo(x(width), sharp(y(place)));
  }
  context.stroke();
}

export function drawGuides(
  context: CanvasRenderingContext2D,
  canvas: SceneCanvas,
  guides: GuidePlaces,
  bleed: number,
): void {
  const sheet = pageOnCanvas(canvas);
  const { x, y, sharp, width, height, density, line } = sheet;
  Object.assign(context, { lineWidth: line, strokeStyle: GUIDE_COLOUR });
  context.setLineDash([6 * density, 4 * density]);
  drawLines(context, sheet, guides);
  if (!(bleed > 0)) return;
  // Files are cut at the page's edge, so the bleed lies round it.
  context.strokeStyle = BLEED_COLOUR;
  context.setLineDash([3 * density, 3 * density]);
  const left = sharp(x(-bleed));
  const top = sharp(y(-bleed));
  context.strokeRect(left, top, sharp(x(width + bleed)) - left, sharp(y(height + bleed)) - top);
}

/** The places of lines within a length; none at its ends. */
const places = (distance: number, length: number): number[] =>
  Array.from({ length: Math.ceil((length - 0.01) / distance) - 1 }, (_, index) => distance * (index + 1));

const isOn = (place: number, distance: number): boolean =>
  Math.abs(place / distance - Math.round(place / distance)) < 1e-6;

export function drawGrid(
  context: CanvasRenderingContext2D,
  canvas: SceneCanvas,
  { major, minor }: GridLines,
): void {
  const sheet = pageOnCanvas(canvas);
  const { width, height, scale, line } = sheet;
  if (!(major > 0) || major * scale < LEAST_GRID) return;
  context.lineWidth = line;
  context.setLineDash([]);
  if (minor > 0 && minor < major && minor * scale >= LEAST_GRID) {
    const between = (length: number) => places(minor, length).filter((place) => !isOn(place, major));
    context.strokeStyle = MINOR_COLOUR;
    drawLines(context, sheet, { v: between(width), h: between(height) });
  }
  context.strokeStyle = MAJOR_COLOUR;
  drawLines(context, sheet, { v: places(major, width), h: places(major, height) });
}
