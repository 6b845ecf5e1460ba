import { filters, hook } from '../scene.ts';
import { blurByHand } from './blur-by-hand.ts';

/** The deviation of a full blur, as a share of the picture's shorter side. */
const SPREAD = 0.05;

/** A part of a line from its beginning: the first pixel, all of it, the last pixel. */
const partsOf = (
  length: number,
  margin: number,
): [from: number, size: number, to: number, wide: number][] => [
  [0, 1, 0, margin],
  [0, length, margin, length],
  [length - 1, 1, margin + length, margin],
];

/** A picture that is blurred by more than so many pixels is blurred smaller: nobody sees it, and it takes a tenth of the time. */
const FINE = 4;

type Canvas = OffscreenCanvas;

function resized(source: Canvas, width: number, height: number): Canvas {
  const result = new OffscreenCanvas(width, height);
  const context = result.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  context.drawImage(source, 0, 0, width, height);
  return result;
}

/** Beyond the picture's edge its last pixels go on, so that it doesn't fade there. */
function soften(plain: Canvas, deviation: number): Canvas {
  const { width, height } = plain;
  const result = new OffscreenCanvas(width, height);
  const soft = result.getContext('2d')!;
  // Safari's canvas has no filters.
  if (!('filter' in soft)) {
    const pixels = plain.getContext('2d')!.getImageData(0, 0, width, height);
    (soft as OffscreenCanvasRenderingContext2D).putImageData(blurByHand(pixels, deviation), 0, 0);
    return result;
  }
  const margin = Math.ceil(3 * deviation);
  const wide = new OffscreenCanvas(width + 2 * margin, height + 2 * margin);
  const context = wide.getContext('2d')!;
  context.imageSmoothingEnabled = false;
  for (const [x, across, left, wideAcross] of partsOf(width, margin))
    for (const [y, down, top, wideDown] of partsOf(height, margin))
      context.drawImage(plain, x, y, across, down, left, top, wideAcross, wideDown);
  soft.filter = `blur(${deviation}px)`;
  soft.drawImage(wide, -margin, -margin);
  return result;
}

function blurred(pixels: ImageData, amount: number): ImageData {
  const { width, height } = pixels;
  const deviation = amount * SPREAD * Math.min(width, height);
  const share = Math.min(1, FINE / deviation);
  const plain = new OffscreenCanvas(width, height);
  plain.getContext('2d')!.putImageData(pixels, 0, 0);
  const small = resized(plain, Math.ceil(width * share), Math.ceil(height * share));
  const soft = resized(soften(small, deviation * share), width, height);
  return soft.getContext('2d')!.getImageData(0, 0, width, height);
}

/** The library's own blur is slow without a graphics card, and grainy with one. */
export function blurSoftly(): void {
  Object.assign(filters.Blur.prototype, { cpuOnly: true });
  hook(filters.Blur.prototype, 'applyTo2d', function (this: { blur: number }, _own, state) {
    state.imageData = blurred(state.imageData, this.blur);
  });
}
