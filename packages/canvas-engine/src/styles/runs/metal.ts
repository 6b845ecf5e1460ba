import { blurRows } from '../blur.ts';
import { rng } from '../noise.ts';
import { clamp01, ink, longSide, luma, type PixelBuffer } from '../pixels.ts';

/** Brushed steel. */
export function metal(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const light = luma(picture);
  const random = rng(17);
  const grain = Float32Array.from(light, () => random());
  const brushed = blurRows(grain, width, height, Math.max(3, Math.round(longSide(picture) / 80)));
  for (let pixel = 0; pixel < light.length; pixel++) {
    const share = light[pixel]! / 255;
    const tone = share * share * (3 - 2 * share) + (brushed[pixel]! - 0.5) * 0.25;
    // Bands of light run over the tones, and leave a face a face.
    const shine = clamp01(1.02 * tone + 0.02 + 0.15 * Math.sin(4 * Math.PI * tone - 0.9));
    ink(data, pixel, [38, 44, 54], [238, 242, 247], shine);
  }
}
