/** A sound file that can't be what it was chosen for, but a picture. */
export class OnlyAsImage extends Error {
  constructor(why: string, cause?: unknown) {
    super(`${why}; add it as a picture instead`, { cause });
  }
}
