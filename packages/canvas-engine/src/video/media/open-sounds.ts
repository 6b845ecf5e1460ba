import type { HostSound } from '../host.ts';
import type { MediaFile } from './open-file.ts';
import { soundOf } from './sound-file.ts';

/** Sound files that stay open. Each keeps the bytes that were read last. */
const MOST_OPEN = 12;

interface Open {
  file: Promise<MediaFile | null>;
  sound: Promise<HostSound | null>;
}

async function open(url: string): Promise<MediaFile | null> {
  const { openFile } = await import('./open-file.ts');
  return openFile(url).catch(() => null);
}

/** The files whose sound was asked for last, by address. */
export class OpenSounds {
  readonly #open = new Map<string, Open>();

  take(url: string): Promise<HostSound | null> {
    const known = this.#open.get(url);
    const file = known?.file ?? open(url);
    const sound = known?.sound ?? file.then((read) => (read?.audio ? soundOf(url, read.audio) : null));
    this.#open.delete(url);
    this.#open.set(url, { file, sound });
    for (const oldest of [...this.#open.keys()].slice(0, -MOST_OPEN)) this.#close(oldest);
    return sound;
  }

  close(): void {
    for (const url of this.#open.keys()) this.#close(url);
  }

  #close(url: string): void {
    void this.#open.get(url)?.file.then((file) => file?.close());
    this.#open.delete(url);
  }
}
