import { inject, Injectable, signal } from '@angular/core';
import type { VideoFontChoice } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** The fonts of texts in studios: a face of the application by its key, a font of the person's own by its family. */
@Injectable({ providedIn: 'root' })
export class FontChoices {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly choices = signal<readonly VideoFontChoice[]>([]);
  #asked?: Promise<void>;

  load(): Promise<void> {
    this.#asked ??= this.#read().catch((failure: unknown) => {
      this.#asked = undefined;
      throw failure;
    });
    return this.#asked;
  }

  /** What a text stores for a font of the library. */
  fontKeyOf(family: string): { font: string; weight: number } {
    const choice = this.choices().find((each) => each.family === family);
    return choice ? { font: choice.key, weight: choice.weight } : { font: family, weight: 400 };
  }

  /** The library's name for what a text stores. */
  familyOfKey(key: string): string {
    return this.choices().find((each) => each.key === key)?.family ?? key;
  }

  async #read(): Promise<void> {
    this.choices.set((await this.#platform.video?.fontChoices?.()) ?? []);
  }
}
