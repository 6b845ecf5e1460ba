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
    return new (this as unknown as new (options: object) => unknown)({ ...settings, image: held });
  }
}

/** The pixels of a picture that is stretched to this size. */
export function stretched(
  source: CanvasImageSource,
  { width, height }: { width: number; height: number },
  { scaleX = 1, scaleY = 1, left = 0, top = 0 } = {},
  smooth = true,
): Uint8ClampedArray {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.imageSmoothingEnabled = smooth;
  context.imageSmoothingQuality = 'high';
  context.setTransform(scaleX, 0, 0, scaleY, left, top);
  context.drawImage(source, 0, 0, width, height);
  return context.getImageData(0, 0, width, height).data;
}
