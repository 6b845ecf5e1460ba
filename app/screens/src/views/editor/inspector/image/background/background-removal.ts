import { inject, Injectable, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ModelLooks } from '../../../page/pictures/model-looks.ts';

/** Which pictures are losing their background, and what went wrong with which; panels come and go meanwhile. */
@Injectable({ providedIn: 'root' })
export class BackgroundRemoval {
  readonly #page = inject(OpenPage);
  readonly #modelLooks = inject(ModelLooks);
  readonly #running = signal<readonly string[]>([]);
  readonly #failure = signal({ id: '', sentence: '' });

  readonly isRunning = (id: string): boolean => this.#running().includes(id);

  failureOf(id: string): string {
    const failure = this.#failure();
    return failure.id === id ? failure.sentence : '';
  }

  /** Works on the chosen picture. */
  async remove(): Promise<void> {
    const id = this.#page.selection()?.id;
    if (!id || this.isRunning(id)) return;
    this.#running.update((ids) => [...ids, id]);
    this.#failure.set({ id, sentence: '' });
    const sentence = await this.#modelLooks
      .removeBackground()
      .catch((failure: Error) => `Could not remove the background: ${failure.message}`);
    this.#running.update((ids) => ids.filter((one) => one !== id));
    if (sentence) this.#failure.set({ id, sentence });
  }
}
