import { computed, Injectable, signal } from '@angular/core';

/** Runs the saves of each document one after the other, in the order in which they were asked for. */
@Injectable({ providedIn: 'root' })
export class SaveQueue {
  readonly #last = signal<ReadonlyMap<string, Promise<void>>>(new Map());
  /** Some document is being saved. */
  readonly busy = computed(() => this.#last().size > 0);

  isSaving(id: string | null): boolean {
    return id !== null && this.#last().has(id);
  }

  run<Result>(id: string, save: () => Promise<Result>): Promise<Result> {
    const mine = this.whenSaved(id).then(save);
    const end: Promise<void> = mine.then(
      () => this.#forget(id, end),
      () => this.#forget(id, end),
    );
    this.#last.update((last) => new Map(last).set(id, end));
    return mine;
  }

  /** Waits for every save of the document that was asked for so far. */
  async whenSaved(id: string | null): Promise<void> {
    if (id !== null) await this.#last().get(id);
  }

  #forget(id: string, end: Promise<void>): void {
    if (this.#last().get(id) !== end) return;
    this.#last.update((last) => new Map([...last].filter(([other]) => other !== id)));
  }
}
