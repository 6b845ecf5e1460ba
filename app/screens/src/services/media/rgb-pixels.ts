function canvasOf(width: number, height: number): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  return canvas.getContext('2d', { willReadFrequently: true })!;
}

/** The pixels of a picture that is stretched to this size; null when they can't be read. */
function pixelsOf(source: CanvasImageSource, width: number, height: number): Uint8ClampedArray | null {
  const context = canvasOf(width, height);
  context.imageSmoothingQuality = 'high';
  try {
    context.drawImage(source, 0, 0, width, height);
    return context.getImageData(0, 0, width, height).data;
  } catch {
    return null;
  }
}

/** Red, green and blue of each pixel of a picture that is stretched to this size; null when they can't be read. */
export function rgbOf(source: CanvasImageSource, width: number, height: number): Uint8Array | null {
  const data = pixelsOf(source, width, height);
  return data && Uint8Array.from({ length: width * height * 3 }, (_, i) => data[i + Math.floor(i / 3)]!);
}

/**
 * The same for a painter, who chooses the colours by all there is to see: behind a see-through picture lies its own mean
 * colour, which stands out from it less than any other.
 */
export function paintableRgbOf(source: CanvasImageSource, width: number, height: number): Uint8Array | null {
  const data = pixelsOf(source, width, height);
  if (!data) return null;
  const sums = [0, 0, 0];
  let shown = 0;
  for (let i = 0; i < data.length; i += 4) {
    const share = data[i + 3]!;
    shown += share;
    for (let channel = 0; channel < 3; channel++) sums[channel]! += data[i + channel]! * share;
  }
  const behind = sums.map((sum) => sum / (shown || 1));
  const rgb = new Uint8Array(width * height * 3);
  for (let to = 0, from = 0; to < rgb.length; from += 4) {
    const share = data[from + 3]! / 255;
    for (let channel = 0; channel < 3; channel++)
      rgb[to++] = Math.round(data[from + channel]! * share + behind[channel]! * (1 - share));
  }
  return rgb;
}

/** A PNG that is black, and as clear as the mask says: 0 for nothing, 255 for black. */
export function maskAddress(mask: Uint8Array, size: number): string {
  const context = canvasOf(size, size);
  const image = context.createImageData(size, size);
  for (let i = 0; i < mask.length; i++) image.data[i * 4 + 3] = mask[i]!;
  context.putImageData(image, 0, 0);
  return context.canvas.toDataURL('image/png');
}

function paintedCanvas(rgb: Uint8Array, width: number, height: number): CanvasRenderingContext2D {
  const context = canvasOf(width, height);
  const image = context.createImageData(width, height);
  for (let from = 0, to = 0; from < rgb.length; to++) {
    image.data[to++] = rgb[from++]!;
    image.data[to++] = rgb[from++]!;
    image.data[to++] = rgb[from++]!;
    image.data[to] = 255;
  }
  context.putImageData(image, 0, 0);
  return context;
}

/** A JPEG of such pixels. */
export const paintedAddress = (rgb: Uint8Array, width: number, height: number): string =>
  paintedCanvas(rgb, width, height).canvas.toDataURL('image/jpeg', 0.9);

/** A small picture of such pixels, as see-through as what was painted. */
export function paintedTile(rgb: Uint8Array, source: HTMLCanvasElement): string {
  const context = paintedCanvas(rgb, source.width, source.height);
  context.globalCompositeOperation = 'destination-in';
  context.drawImage(source, 0, 0);
  return context.canvas.toDataURL('image/webp', 0.85);
}
