import { boxBlur, gauss } from '../blur.ts';
import { percentile } from '../colours.ts';
import { clamp01, ink, longSide, luma, type Channel, type PixelBuffer, type Rgb } from '../pixels.ts';

const PAPER: Rgb = [253, 253, 249];
const INK: Rgb = [25, 25, 30];

/** The thin outlines of what is in a picture, like a drawing made with one pen. */
export function singleLine(picture: PixelBuffer): void {
  const { data, width, height } = picture;
  const light = gauss(luma(picture), width, height, Math.max(1.5, longSide(picture) / 350));
  const line = followed(...ridgesOf(light, width, height), width);
  // A pen is a little wider than a pixel.
  boxBlur(line, width, height, 1).forEach((share, pixel) =>
    ink(data, pixel, PAPER, INK, clamp01(2.6 * share)),
  );
}

/** Lines begin where the light changes steeply, and go on along the same ridge as long as it changes at all. */
function followed(ridges: Channel, steep: number, faint: number, width: number): Channel {
  const line = new Float32Array(ridges.length);
  const open = [...ridges.keys()].filter((pixel) => ridges[pixel]! >= steep);
  for (const pixel of open) line[pixel] = 1;
  for (let pixel = open.pop(); pixel !== undefined; pixel = open.pop())
    for (const step of [1, width + 1, width, width - 1, -1, -width - 1, -width, 1 - width])
      if (!line[pixel + step] && ridges[pixel + step]! >= faint) {
        line[pixel + step] = 1;
        open.push(pixel + step);
      }
  return line;
}

/** How steep the light is where it is steeper than on either side, with the slopes at which lines begin and end. */
function ridgesOf(
  light: Channel,
  width: number,
  height: number,
): [ridges: Channel, steep: number, faint: number] {
  const { slopes, steps } = slopesOf(light, width, height);
  const ridges = slopes.map((slope, pixel) => {
    const step = steps[pixel]!;
    return slope >= slopes[pixel + step]! && slope >= slopes[pixel - step]! ? slope : 0;
  });
  const steep = Math.max(1, percentile(slopes, 0.9));
  return [ridges, steep, 0.4 * steep];
}

/** How steeply the light changes at each pixel, and the way to the neighbour up or down the slope. The border is flat. */
function slopesOf(light: Channel, width: number, height: number): { slopes: Channel; steps: Int32Array } {
  const slopes = new Float32Array(light.length);
  const steps = new Int32Array(light.length);
  const towards = [1, width + 1, width, width - 1];
  for (let y = 1; y < height - 1; y++)
    for (let x = 1; x < width - 1; x++) {
      const at = y * width + x;
      const up = at - width;
      const down = at + width;
      const dx =
        light[up + 1]! +
        2 * light[at + 1]! +
        light[down + 1]! -
        light[up - 1]! -
        2 * light[at - 1]! -
        light[down - 1]!;
      const dy =
        light[down - 1]! +
        2 * light[down]! +
        light[down + 1]! -
        light[up - 1]! -
        2 * light[up]! -
        light[up + 1]!;
      slopes[at] = Math.hypot(dx, dy);
      const angle = ((Math.atan2(dy, dx) * 180) / Math.PI + 180) % 180;
      steps[at] = towards[Math.floor((angle + 22.5) / 45) % 4]!;
    }
  return { slopes, steps };
}
