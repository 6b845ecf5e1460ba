import { type FabricImage, filters, hook } from '../scene.ts';

interface Blend {
  image: FabricImage;
  mode: 'multiply' | 'mask';
}

/** The pixels of the second picture where it lies over the first one. Beside it, a texture changes nothing. */
function cover({ image, mode }: Blend, width: number, height: number): Uint8ClampedArray {
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  const across = width * image.scaleX;
  const down = height * image.scaleY;
  // Its place counts in its own pixels.
  const left = (across * image.left) / image.width;
  const top = (down * image.top) / image.height;
  context.imageSmoothingQuality = 'high';
  context.drawImage(image.getElement(), left, top, across, down);
  if (mode !== 'mask') {
    context.fillStyle = '#ffffff';
    context.rect(0, 0, width, height);
    context.rect(left, top, across, down);
    context.fill('evenodd');
  }
  return context.getImageData(0, 0, width, height).data;
}

function blend(this: Blend, { data, width, height }: ImageData): void {
  const other = cover(this, width, height);
  const isMask = this.mode === 'mask';
  for (let i = 0; i < data.length; i += 4) {
    for (let channel = i; !isMask && channel < i + 3; channel++)
      data[channel] = (data[channel]! * other[channel]!) / 255;
    data[i + 3] = isMask ? other[i + 3]! : (data[i + 3]! * other[i + 3]!) / 255;
  }
}

/** Blends pictures the same way everywhere: the library places the second one otherwise without a graphics card. */
export function blendAlike(): void {
  Object.assign(filters.BlendImage.prototype, { cpuOnly: true });
  hook(filters.BlendImage.prototype, 'applyTo2d', function (this: Blend, _own, state) {
    blend.call(this, state.imageData);
  });
}
