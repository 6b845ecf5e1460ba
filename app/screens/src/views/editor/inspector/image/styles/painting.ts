import { inject, Injectable, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ModelLooks } from '../../../page/pictures/model-looks.ts';

/** The picture that is being painted, and what went wrong with the last one; panels come and go meanwhile. */
@Injectable({ providedIn: 'root' })
export class Painting {
  readonly #page = inject(OpenPage);
  readonly #modelLooks = inject(ModelLooks);
  readonly #look = signal<string | null>(null);
  readonly #failure = signal({ id: '', sentence: '' });

  /** The look in which one is being painted. */
  readonly look = this.#look.asReadonly();

  failureOf(id: string | undefined): string {
    const failure = this.#failure();
    return failure.id === id ? failure.sentence : '';
  }

  /** Another look has been chosen: what went wrong before it says nothing any more. */
  forgetFailure(): void {
    this.#failure.set({ id: '', sentence: '' });
  }

  /** Paints the chosen picture. */
  async paint(look: string, strength: number): Promise<void> {
    const id = this.#page.selection()?.id;
    if (!id || this.#look()) return;
    this.#look.set(look);
    const sentence = await this.#modelLooks
      .setPaintedLook(look, strength)
      .catch((failure: Error) => `Could not paint the picture: ${failure.message}`);
    this.#look.set(null);
    if (sentence) this.#failure.set({ id, sentence });
  }
}
