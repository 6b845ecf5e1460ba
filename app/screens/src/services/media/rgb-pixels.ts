function canvasOf(width: number, height: number): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  return canvas.getContext('2d', { willReadFrequently: true })!;
}

/** Red, green and blue of each pixel of a picture that is stretched to this size; null when they can't be read. */
export function rgbOf(source: CanvasImageSource, width: number, height: number): Uint8Array | null {
  const context = canvasOf(width, height);
  context.imageSmoothingQuality = 'high';
  try {
    context.drawImage(source, 0, 0, width, height);
    const { data } = context.getImageData(0, 0, width, height);
    const rgb = new Uint8Array(width * height * 3);
    for (let to = 0, from = 0; to < rgb.length; from += 4) {
      rgb[to++] = data[from]!;
      rgb[to++] = data[from + 1]!;
      rgb[to++] = data[from + 2]!;
    }
    return rgb;
  } catch {
    return null;
  }
}

/** A PNG that is black, and as clear as the mask says: 0 for nothing, 255 for black. */
export function maskAddress(mask: Uint8Array, size: number): string {
  const context = canvasOf(size, size);
  const image = context.createImageData(size, size);
  for (let i = 0; i < mask.length; i++) image.data[i * 4 + 3] = mask[i]!;
  context.putImageData(image, 0, 0);
  return context.canvas.toDataURL('image/png');
}

/** A JPEG of such pixels. */
export function paintedAddress(rgb: Uint8Array, width: number, height: number, quality: number): string {
  const context = canvasOf(width, height);
  const image = context.createImageData(width, height);
  for (let from = 0, to = 0; from < rgb.length; to++) {
    image.data[to++] = rgb[from++]!;
    image.data[to++] = rgb[from++]!;
    image.data[to++] = rgb[from++]!;
    image.data[to] = 255;
  }
  context.putImageData(image, 0, 0);
  return context.canvas.toDataURL('image/jpeg', quality);
}
