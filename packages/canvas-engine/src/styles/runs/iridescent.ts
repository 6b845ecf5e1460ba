import { hsl } from '../colours.ts';
import { luma, put, type PixelBuffer } from '../pixels.ts';

/** The colours of a soap bubble, changing with the light and the place. */
export function iridescent(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const light = luma(picture);
  for (let y = 0, pixel = 0; y < height; y++)
    for (let x = 0; x < width; x++, pixel++) {
      const tone = light[pixel]! / 255;
      const hue = (320 * tone + 90 * (x / width + y / height) + 180) % 360;
      const shine = tone ** 4 * 0.5;
      const [red, green, blue] = hsl(hue, 0.6, 0.32 + 0.58 * tone);
      put(data, pixel, red + (255 - red) * shine, green + (255 - green) * shine, blue + (255 - blue) * shine);
    }
}
