import { Color, filters } from '../scene.ts';
import { solidDistance } from './outline-distance.ts';

const rgbaOf = (colour: string): number[] => {
  const [red, green, blue, alpha] = new Color(colour).getSource();
  return [red, green, blue, alpha];
};

/**
 * An outline round what a picture shows, like the edge of a sticker. The picture shrinks within its frame so far that the
 * outline has room.
 */
export class ImageStroke extends filters.BaseFilter<'ImageStroke'> {
  static override type = 'ImageStroke';
  static override defaults = { stroke: 'rgb(0, 0, 0)', strokeWidth: 1 };
  declare stroke: string;
  /** Pixels of the picture's file. */
  declare strokeWidth: number;
  readonly cpuOnly = true;

  override isNeutralState(): boolean {
    return !(this.strokeWidth > 0);
  }

  override applyTo2d(state: { imageData: ImageData }): void {
    const { width, height } = state.imageData;
    // A stranger's design may ask for any number.
    const reach = Math.min(Number(this.strokeWidth), Math.min(width, height));
    const room = { width: Math.round(width + 2 * reach), height: Math.round(height + 2 * reach) };
    const outlined = new ImageData(room.width, room.height);
    const start = Math.round(reach);
    const line = 4 * width;
    for (let y = 0; y < height; y++)
      outlined.data.set(
        state.imageData.data.subarray(y * line, (y + 1) * line),
        4 * ((y + start) * room.width + start),
      );
    outline(outlined, reach, rgbaOf(this.stroke));
    const canvas = new OffscreenCanvas(room.width, room.height);
    canvas.getContext('2d')!.putImageData(outlined, 0, 0);
    const result = new OffscreenCanvas(width, height);
    const small = result.getContext('2d', { willReadFrequently: true })!;
    small.imageSmoothingQuality = 'high';
    small.drawImage(canvas, 0, 0, width, height);
    state.imageData = small.getImageData(0, 0, width, height);
  }
}

/**
 * Paints whatever lies within reach of the picture, no more opaque than that is. What is more than half opaque keeps its
 * own colour; only below its edge the outline goes on, as a gap would show there.
 */
function outline(
  { data, width, height }: ImageData,
  reach: number,
  [red, green, blue, solid]: number[],
): void {
  const alphas = Uint8Array.from({ length: width * height }, (_, pixel) => data[4 * pixel + 3]!);
  const most = alphas.reduce((one, other) => Math.max(one, other), 0);
  const distance = solidDistance((pixel) => (alphas[pixel]! * 255) / most, width, height);
  const isInside = (pixel: number): boolean =>
    [0, -1, 1, -width, width].every((step) => (alphas[pixel + step] ?? 0) > 127);
  for (let pixel = 0; pixel < distance.length; pixel++) {
    const i = 4 * pixel;
    const own = alphas[pixel]! / 255;
    // From middle to middle it is one pixel more than what lies between them.
    const cover = Math.min(1, Math.max(0, reach + 1 - distance[pixel]!)) * solid!;
    const ring = (most / 255 - own) * cover;
    if (ring <= 0 || isInside(pixel)) continue;
    const alpha = own + ring;
    data[i] = (data[i]! * own + red! * ring) / alpha;
    data[i + 1] = (data[i + 1]! * own + green! * ring) / alpha;
    data[i + 2] = (data[i + 2]! * own + blue! * ring) / alpha;
    data[i + 3] = 255 * alpha;
  }
}
