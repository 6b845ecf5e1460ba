import { filters, hook } from '../scene.ts';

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

/** Blurs softly. Beyond the picture's edge its last pixels go on, so that it doesn't fade there. */
function blurred(pixels: ImageData, amount: number): ImageData {
  const { width, height } = pixels;
  const deviation = amount * SPREAD * Math.min(width, height);
  const margin = Math.ceil(3 * deviation);
  const plain = new OffscreenCanvas(width, height);
  plain.getContext('2d')!.putImageData(pixels, 0, 0);
  const wide = new OffscreenCanvas(width + 2 * margin, height + 2 * margin);
  const context = wide.getContext('2d')!;
  context.imageSmoothingEnabled = false;
  for (const [x, across, left, wideAcross] of partsOf(width, margin))
    for (const [y, down, top, wideDown] of partsOf(height, margin))
      context.drawImage(plain, x, y, across, down, left, top, wideAcross, wideDown);
  const result = new OffscreenCanvas(width, height);
  const soft = result.getContext('2d', { willReadFrequently: true })!;
  soft.filter = `blur(${deviation}px)`;
  soft.drawImage(wide, -margin, -margin);
  return soft.getImageData(0, 0, width, height);
}

/** The library's own blur is slow without a graphics card, and grainy with one. */
export function blurSoftly(): void {
  Object.assign(filters.Blur.prototype, { cpuOnly: true });
  hook(filters.Blur.prototype, 'applyTo2d', function (this: { blur: number }, _own, state) {
    state.imageData = blurred(state.imageData, this.blur);
  });
}
