import { FabricImage, filters, hasPixels } from '../scene.ts';

type PictureRecord = Record<string, unknown>;

/** A filter that carries a picture of its own inside the design. */
export abstract class HeldPictureFilter<Name extends string> extends filters.BaseFilter<Name> {
  declare image?: FabricImage;
  /** It has no form for the graphics card. */
  readonly cpuOnly = true;

  /** The picture to draw; nothing while it hasn't loaded. */
  protected held(): HTMLImageElement | undefined {
    const element = this.image?.getElement() as HTMLImageElement | undefined;
    return element && hasPixels(element) ? element : undefined;
  }

  override isNeutralState(): boolean {
    return !this.held();
  }

  override toObject(): { type: Name } {
    return { ...super.toObject(), image: this.image?.toObject() } as { type: Name };
  }

  static override async fromObject({ type: _, image, ...settings }: PictureRecord): Promise<any> {
    const held = image ? await FabricImage.fromObject(image as never) : undefined;
    return Reflect.construct(this, [{ ...settings, image: held }]);
  }
}

interface Placing {
  scaleX?: number;
  scaleY?: number;
  left?: number;
  top?: number;
}

type Size = Pick<ImageData, 'width' | 'height'>;

/** What was stretched last, for the next step of a slider. */
const last = new Map<string, { of: CanvasImageSource; pixels: Uint8ClampedArray }>();
const MOST_KEPT = 2;

/** The pixels of a picture that is stretched to this size; they aren't to be changed. */
export function stretched(
  source: CanvasImageSource,
  { width, height }: Size,
  { scaleX = 1, scaleY = 1, left = 0, top = 0 }: Placing = {},
  smooth = true,
): Uint8ClampedArray {
  const place = [width, height, scaleX, scaleY, left, top, smooth].join();
  const known = last.get(place);
  if (known?.of === source) return known.pixels;
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingEnabled = smooth;
  context.imageSmoothingQuality = 'high';
  context.setTransform(scaleX, 0, 0, scaleY, left, top);
  context.drawImage(source, 0, 0, width, height);
  const pixels = context.getImageData(0, 0, width, height).data;
  last.delete(place);
  last.set(place, { of: source, pixels });
  if (last.size > MOST_KEPT) last.delete(last.keys().next().value!);
  return pixels;
}
