import { DestroyRef, inject, signal } from '@angular/core';
import type { Ticks } from '@vantelle/design-format/video/index';
import { measure } from '../state/measure.ts';

/** A long library isn't opened all at once. */
const AT_ONCE = 3;

interface SoundFile {
  hash: string;
  url: string;
}

/** Reads how long sounds last, a few at a time, as long as its owner lives. Made where services are injected. */
export class SoundLengths {
  readonly #lengths = signal<ReadonlyMap<string, Ticks | null>>(new Map());
  readonly #asked = new Set<string>();
  readonly #waiting: SoundFile[] = [];
  #readers = 0;

  constructor() {
    inject(DestroyRef).onDestroy(() => (this.#waiting.length = 0));
  }

  /** Null for a sound that can't be read; undefined until that is known. */
  of(hash: string): Ticks | null | undefined {
    return this.#lengths().get(hash);
  }

  /** Each file is read once, however often it is asked for. */
  read(files: readonly SoundFile[]): void {
    this.#waiting.push(...files.filter(({ hash }) => !this.#asked.has(hash)));
    for (const { hash } of files) this.#asked.add(hash);
    while (this.#readers < AT_ONCE && this.#waiting.length) void this.#readOn();
  }

  async #readOn(): Promise<void> {
    this.#readers++;
    for (let file = this.#waiting.shift(); file; file = this.#waiting.shift()) {
      const { hash, url } = file;
      const facts = await measure('audio', url).catch(() => null);
      this.#lengths.update((lengths) => new Map(lengths).set(hash, facts?.duration ?? null));
    }
    this.#readers--;
  }
}
