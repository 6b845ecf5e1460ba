/** Red, green, blue and opacity of each pixel. */
export type Pixels = ArrayLike<number>;

/** How much lighter one colour must be than the other to be told from it. */
const CONTRAST = 1.8;

const LIGHT = Float64Array.from({ length: 256 }, (_, value) => {
  const share = value / 255;
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
});

const lightAt = (pixels: Pixels, at: number): number =>
  0.2126 * LIGHT[pixels[at]!]! + 0.7152 * LIGHT[pixels[at + 1]!]! + 0.0722 * LIGHT[pixels[at + 2]!]!;

const standOut = (one: number, other: number): boolean =>
  (Math.max(one, other) + 0.05) / (Math.min(one, other) + 0.05) >= CONTRAST;

/** The pixels that are painted at all: 1 for each. */
export const inkIn = (pixels: Pixels): Uint8Array =>
  Uint8Array.from({ length: pixels.length / 4 }, (_, index) => (pixels[index * 4 + 3]! > 127 ? 1 : 0));

/** The light of a colour such as "#ffd400". */
function lightOf(color: string): number {
  const parts = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return lightAt(parts, 0);
}

/** The pixels in which a picture stands out from another one, or from a letter's own outline: 1 for each. */
export function differs(picture: Pixels, other: Pixels, outline?: string): Uint8Array {
  const edge = outline === undefined ? undefined : lightOf(outline);
  return Uint8Array.from({ length: picture.length / 4 }, (_, index) => {
    const light = lightAt(picture, index * 4);
    if (standOut(light, lightAt(other, index * 4))) return 1;
    return edge !== undefined && standOut(light, edge) ? 1 : 0;
  });
}

/** How many of the marked pixels are marked in the other list, too: 0 to 1. */
export function shareOf(marked: Uint8Array, other: Uint8Array): number {
  let [all, both] = [0, 0];
  marked.forEach((mark, index) => {
    all += mark;
    both += mark & other[index]!;
  });
  return all ? both / all : 0;
}
