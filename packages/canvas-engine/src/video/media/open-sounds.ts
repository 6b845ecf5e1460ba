import type { HostSound } from '../host.ts';
import { soundOf } from './sound-file.ts';

/** Sound files that are kept for those who ask next. Each keeps the bytes that were read last. */
const MOST_KEPT = 12;

/** The files whose sound was asked for last, by address. Whoever has a sound can read on when it isn't kept any more. */
export class OpenSounds {
  readonly #kept = new Map<string, Promise<HostSound | null>>();

  take(url: string): Promise<HostSound | null> {
    const sound = this.#kept.get(url) ?? this.#open(url);
    this.#kept.delete(url);
    this.#kept.set(url, sound);
    for (const oldest of [...this.#kept.keys()].slice(0, -MOST_KEPT)) this.#kept.delete(oldest);
    return sound;
  }

  close(): void {
    this.#kept.clear();
  }

  async #open(url: string): Promise<HostSound | null> {
    const { openFile } = await import('./open-file.ts');
    const file = await openFile(url).catch(() => null);
    // One that is gone may be back when it is asked for next.
    if (!file) this.#kept.delete(url);
    return file?.audio ? soundOf(url, file.audio) : null;
  }
}
