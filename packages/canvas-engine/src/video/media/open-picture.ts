import type { HostPicture } from '../host.ts';

/** A clip didn't come to one of its moments: it isn't broken, and others may come. */
export class LateMoment extends Error {
  constructor(seconds: number) {
    super(`a clip would not go to ${seconds.toFixed(2)} s`);
  }
}

/** A file that a clip shows, opened. */
export interface OpenPicture {
  /** What it shows at a second of its own; it holds until the next one is asked for. */
  at(seconds: number): Promise<HostPicture | null>;
  close(): void;
}

/** Opens a file whose longer side is to have so many pixels, if it has them. */
export type OpenPictureFile = (url: string, pixels: number) => Promise<OpenPicture>;
