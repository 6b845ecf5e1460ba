const SIDE = 40;
/** A drawing of fewer pixels tells nothing. */
const LEAST = 12;
/** The light from which on a colour is lost on a pale tile, and up to which on a dark one. */
const PALE = 0.8;
const DARK = 0.06;
/** How much of a drawing may be lost. */
const PART = 0.6;
const DARK_PART = 0.25;

export type Tone = 'pale' | 'dark' | 'middle';

const linear = (value: number): number => {
  const share = value / 255;
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
};

/** Whether a picture is nearly white, or has much that is nearly black. */
export function tone(picture: HTMLImageElement): Tone {
  const { naturalWidth: width, naturalHeight: height } = picture;
  const context = new OffscreenCanvas(SIDE, SIDE).getContext('2d', { willReadFrequently: true });
  if (!context || !width || !height) return 'middle';
  const scale = SIDE / Math.max(width, height);
  context.drawImage(
    picture,
    (SIDE - width * scale) / 2,
    (SIDE - height * scale) / 2,
    width * scale,
    height * scale,
  );
  const { data } = context.getImageData(0, 0, SIDE, SIDE);
  let [seen, pale, dark] = [0, 0, 0];
  for (let at = 0; at < data.length; at += 4) {
    if (data[at + 3]! < 128) continue;
    seen++;
    const light =
      0.2126 * linear(data[at]!) + 0.7152 * linear(data[at + 1]!) + 0.0722 * linear(data[at + 2]!);
    if (light >= PALE) pale++;
    if (light <= DARK) dark++;
  }
  if (seen < LEAST) return 'middle';
  if (pale >= PART * seen) return 'pale';
  return dark >= DARK_PART * seen ? 'dark' : 'middle';
}
