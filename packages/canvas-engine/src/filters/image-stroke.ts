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

/** Paints below the pixels whatever lies within reach of solid ones; the outline's own edge is smooth. */
function outline(
  { data, width, height }: ImageData,
  reach: number,
  [red, green, blue, solid]: number[],
): void {
  const distance = solidDistance((pixel) => data[4 * pixel + 3]!, width, height);
  for (let pixel = 0; pixel < distance.length; pixel++) {
    const i = 4 * pixel;
    const own = data[i + 3]! / 255;
    const ring = Math.min(1, Math.max(0, reach + 0.5 - distance[pixel]!)) * solid! * (1 - own);
    if (own === 1 || ring === 0) continue;
    const alpha = own + ring;
    data[i] = (data[i]! * own + red! * ring) / alpha;
    data[i + 1] = (data[i + 1]! * own + green! * ring) / alpha;
    data[i + 2] = (data[i + 2]! * own + blue! * ring) / alpha;
    data[i + 3] = 255 * alpha;
  }
}
