import { kindOf } from '../documents/document-kinds.ts';
import { PRESETS } from './presets.table.ts';
import type { Preset } from './presets.ts';
import {
  canvasSizeFor,
  LONGEST_PICTURE,
  pictureSizeForScale,
  readPrintSize,
  VIDEO_PIXELS,
  type PictureSize,
  type Size,
  type SizedDocument,
} from '../print/print.ts';
import { positive, record } from '../records.ts';

/** A canvas, with the pixels that it was made for where they are known. */
export type ScreenSize = Pick<SizedDocument, 'width' | 'height' | 'screen'>;

/** The canvas of a design for screens. It has its shape to the pixel, so that pictures of it get every pixel that was typed. */
export function screenCanvas(screen: Size): Size {
  const canvas = canvasFor(screen);
  return canvas.width * screen.height === canvas.height * screen.width ? canvas : screen;
}

function canvasFor({ width, height }: Size): Size {
  const made = canvasSizeFor(width, height, 'px', 300);
  return { width: Math.round(made.width), height: Math.round(made.height) };
}

const isSame = (one: Size, other: Size): boolean => one.width === other.width && one.height === other.height;

/** The pixels that a design says it was made for; null where it doesn't, or its page has got another size since. */
function madeFor(design: ScreenSize): Size | null {
  const screen = record(design.screen);
  const [width, height] = [positive(screen.width), positive(screen.height)];
  if (!width || !height) return null;
  const size = { width, height };
  if (!isSame(size, design) && !isSame(canvasFor(size), design)) return null;
  const share = Math.min(1, LONGEST_PICTURE / Math.max(width, height));
  return { width: Math.round(width * share), height: Math.round(height * share) };
}

/** The ready size for screens that lies on this canvas. */
const presetOn = (canvas: Size): Preset | undefined =>
  PRESETS.find(
    ({ w, h, unit, video }) => unit === 'px' && !video && isSame(canvasFor({ width: w, height: h }), canvas),
  );

/**
 * How many pixels of a screen size each canvas pixel stands for: a story of 1080 × 1920 px lies on a canvas of 540 × 960.
 * 1 for every canvas that no size has been divided for, and for one that has got another size since.
 */
export const screenScale = (canvas: ScreenSize): number =>
  (madeFor(canvas)?.width ?? presetOn(canvas)?.w ?? canvas.width) / canvas.width;

/**
 * The picture of a page with so many pixels for each of its canvas. It has the shape that somebody chose: that of the canvas
 * may be another by a hair, and what sticks out is cut.
 */
export function screenPicture(canvas: ScreenSize, scale: number): PictureSize {
  const made = madeFor(canvas);
  if (!made) return pictureSizeForScale(canvas, scale);
  const times = (scale * canvas.width) / made.width;
  const multiplier = Math.max(scale, (made.height * times) / canvas.height);
  return { width: Math.round(made.width * times), height: Math.round(made.height * times), multiplier };
}

/** The pixels that the best picture of a design for screens has. */
export function screenPixels(canvas: ScreenSize): Size {
  const { width, height } = screenPicture(canvas, screenScale(canvas));
  return { width, height };
}

/** Older designs don't say what they were made for. Round sizes are typed, too: 1000 × 800 px may be just that. */
function guessedSize(canvas: Size): Size | null {
  const preset = presetOn(canvas);
  const isRound = canvas.width % 100 === 0 && canvas.height % 100 === 0;
  return preset && !isRound ? { width: preset.w, height: preset.h } : null;
}

/** The pixels that somebody chose for a design for screens; null for any other design, and where nobody knows. */
function chosenPixels(design: SizedDocument): Size | null {
  const isScreen = !readPrintSize(design.print) && design.video !== true && kindOf(design) === 'design';
  return isScreen ? (madeFor(design) ?? guessedSize(design)) : null;
}

/** The page's size in the pixels that people read: those that they chose, where its canvas has fewer. */
export function shownSize(design: SizedDocument): Size {
  const pixels = pixelsShown(design);
  const { width, height } = design;
  return chosenPixels(design) ?? { width: Math.round(width * pixels), height: Math.round(height * pixels) };
}

/** The pixels that people read for one pixel of the page: a story or video of 1080 × 1920 lies on a canvas of 540 × 960. */
export function pixelsShown(design: Partial<SizedDocument>): number {
  const { width, height, print, video } = design;
  if (video === true && !readPrintSize(print)) return VIDEO_PIXELS;
  const chosen = width && height ? chosenPixels({ ...design, width, height }) : null;
  return chosen ? chosen.width / width! : 1;
}
