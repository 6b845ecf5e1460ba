import { computed, Injectable, signal } from '@angular/core';

/** The designs picked in selection mode, in which a click on a card picks it instead of opening it. */
@Injectable()
export class LibrarySelection {
  readonly #selecting = signal(false);
  readonly #selected = signal<ReadonlySet<string>>(new Set());

  readonly selecting = this.#selecting.asReadonly();
  readonly selected = this.#selected.asReadonly();
  readonly count = computed(() => this.#selected().size);

  toggleSelecting(): void {
    this.#selecting.update((selecting) => !selecting);
    this.clear();
  }

  toggle(id: string): void {
    this.#selected.update((selected) => {
      const next = new Set(selected);
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }

  select(ids: readonly string[]): void {
    this.#selected.set(new Set(ids));
  }

  /** Lets go of designs that are gone. */
  drop(ids: readonly string[]): void {
    this.#selected.update((selected) => selected.difference(new Set(ids)));
  }

  clear(): void {
    this.#selected.set(new Set());
  }
}
