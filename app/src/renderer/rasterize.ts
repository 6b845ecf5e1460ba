import { layOnWhite } from '@vantelle/canvas-engine/white-ground';
import { pictureSizeForScale, type PictureSize } from '@vantelle/design-format';
import { drawnPage, takeColourOff } from './drawn-page.ts';
import { everyObject } from './svg/own-writers.ts';

type PictureFormat = 'png' | 'jpeg';

/** The drawn page with so many pixels for each page unit. */
const drawnSize = (multiplier: number): PictureSize => {
  const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = drawnPage();
  return pictureSizeForScale({ width, height }, multiplier);
};

/** The page's area, on a surface of its own; what is larger than the picture is cut alike on both sides. */
function pageSurface(
  { multiplier, width, height }: PictureSize,
  format: PictureFormat,
  transparent: boolean,
): HTMLCanvasElement {
  const canvas = drawnPage();
  const colour = canvas.backgroundColor;
  const isClear = transparent && format === 'png';
  const restore = isClear
    ? takeColourOff(canvas, everyObject(canvas.getObjects()))
    : () => void (canvas.backgroundColor = colour);
  try {
    if (!isClear && !colour) canvas.backgroundColor = '#ffffff';
    // A surface cuts fractions of a pixel off.
    const whole = (side: number) => (side + 0.001) / multiplier;
    const cut = (page = 0, side: number) => Math.max(0, (page - side / multiplier) / 2);
    const surface = canvas.toCanvasElement(multiplier, {
      left: cut(canvas.qtv_canvas_width, width),
      top: cut(canvas.qtv_canvas_height, height),
      width: whole(width),
      height: whole(height),
    });
    if (!isClear) layOnWhite(surface);
    return surface;
  } finally {
    restore();
  }
}

/** Where trim marks go, in the picture's pixels. */
interface MarkLayout {
  /** The margin around the page. */
  zone: number;
  thickness: number;
  /** Between a mark and the page. */
  gap: number;
}

/** Filled rectangles: a line drawn along a pixel's edge would come out as two grey ones. */
function drawMarks(context: CanvasRenderingContext2D, zone: number, { thickness, gap }: MarkLayout): void {
  const { width, height } = context.canvas;
  const thick = Math.max(1, Math.round(thickness));
  const reach = Math.max(0, zone - Math.round(gap));
  context.fillStyle = '#000000';
  for (const line of [zone, width - zone]) {
    const x = Math.round(line - thick / 2);
    context.fillRect(x, 0, thick, reach);
    context.fillRect(x, height - reach, thick, reach);
  }
  for (const line of [zone, height - zone]) {
    const y = Math.round(line - thick / 2);
    context.fillRect(0, y, reach, thick);
    context.fillRect(width - reach, y, reach, thick);
  }
}

/** A page with a margin around it that holds its trim marks. */
function withMarks(page: HTMLCanvasElement, marks: MarkLayout, ground: string): HTMLCanvasElement {
  const zone = Math.round(marks.zone);
  if (!(marks.zone > 0)) return page;
  const sheet = document.createElement('canvas');
  sheet.width = page.width + 2 * zone;
  sheet.height = page.height + 2 * zone;
  const context = sheet.getContext('2d');
  if (!context) throw new Error('no 2d context for the trim marks');
  if (ground) {
    context.fillStyle = ground;
    context.fillRect(0, 0, sheet.width, sheet.height);
  }
  context.drawImage(page, zone, zone);
  drawMarks(context, zone, marks);
  return sheet;
}

const typeOf = (format: PictureFormat): string => (format === 'jpeg' ? 'image/jpeg' : 'image/png');

/** What the host asks of a picture. */
interface PictureRequest {
  size: PictureSize;
  format: PictureFormat;
  quality: number;
  transparent: boolean;
  marks: MarkLayout;
}

/** Up to here a picture's file surely fits into one text. */
const PIXELS_IN_A_TEXT = 50e6;

/**
 * The canvas as a picture file. The browser puts off `toBlob` until the page is idle, which a hidden page is told after
 * a second at times; so only pictures that are too large for the direct way wait for it.
 */
async function fileOf(canvas: HTMLCanvasElement, type: string, quality: number): Promise<Uint8Array> {
  if (canvas.width * canvas.height <= PIXELS_IN_A_TEXT) {
    const address = canvas.toDataURL(type, quality);
    return Uint8Array.fromBase64(address.slice(address.indexOf(',') + 1));
  }
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, quality));
  return file ? new Uint8Array(await file.arrayBuffer()) : new Uint8Array();
}

/** The page as the bytes of a picture file, with trim marks around it where there is a margin for them. */
export function rasterizeMarked({ marks, ...request }: PictureRequest): Promise<Uint8Array> {
  const { size, format, quality, transparent } = request;
  const page = pageSurface(size, format, transparent);
  const sheet = withMarks(page, marks, format === 'png' && transparent ? '' : '#ffffff');
  return fileOf(sheet, typeOf(format), quality);
}

interface PlainPicture {
  /** Pixels for each page unit. */
  multiplier: number;
  format: PictureFormat;
  quality?: number;
  transparent?: boolean;
}

/** The page's area as a picture, as a data address. */
export const rasterize = ({
  multiplier,
  format,
  quality = 0.92,
  transparent = false,
}: PlainPicture): string =>
  pageSurface(drawnSize(multiplier), format, transparent).toDataURL(typeOf(format), quality);
