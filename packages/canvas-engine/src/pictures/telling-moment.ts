const SIDE = 40;
/** How far a colour's red, green or blue may lie from another's that looks nearly the same. */
const CLOSE = 36;

/** Whether a picture is nearly one colour, as the dark before a fade is: hardly any of it differs from its corner. */
export function isPlain(picture: CanvasImageSource): boolean {
  const context = new OffscreenCanvas(SIDE, SIDE).getContext('2d', { willReadFrequently: true })!;
  context.drawImage(picture, 0, 0, SIDE, SIDE);
  const { data } = context.getImageData(0, 0, SIDE, SIDE);
  let count = 0;
  for (let at = 0; at < data.length; at += 4)
    if ([0, 1, 2].some((channel) => Math.abs(data[at + channel]! - data[channel]!) > CLOSE)) count++;
  return count < 0.01 * SIDE * SIDE;
}

/** Where to look for a picture of a film whose usual moment is plain, as shares of its length. */
const OTHER_MOMENTS = [0.05, 0.1, 0.2, 0.35, 0.5, 0.7, 0.9];

/**
 * Draws the usual moment of a film, or the first of some others that has more to see; the usual one again where none
 * has. `draw` leaves the moment on the canvas.
 */
export async function drawTellingMoment(
  canvas: HTMLCanvasElement,
  { usual, length }: { usual: number; length: number },
  draw: (moment: number) => Promise<void>,
): Promise<void> {
  for (const moment of [usual, ...OTHER_MOMENTS.map((share) => share * length), usual]) {
    await draw(moment);
    if (!isPlain(canvas)) return;
  }
}
