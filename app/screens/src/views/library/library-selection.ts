import { computed, inject, Injectable, signal } from '@angular/core';
import { LibraryList } from './library-list.ts';

/** The designs picked in selection mode, in which a click on a card picks it instead of opening it. */
@Injectable()
export class LibrarySelection {
  readonly #list = inject(LibraryList);
  readonly #selecting = signal(false);
  readonly #selected = signal<ReadonlySet<string>>(new Set());

  /** The design that was clicked last: a click with Shift reaches from there. */
  #last: string | null = null;

  readonly selecting = this.#selecting.asReadonly();
  readonly selected = this.#selected.asReadonly();
  readonly count = computed(() => this.#selected().size);

  toggleSelecting(): void {
    this.#selecting.update((selecting) => !selecting);
    this.clear();
  }

  toggle(id: string): void {
    this.#last = id;
    this.#selected.update((selected) => {
      const next = new Set(selected);
      if (!next.delete(id)) next.add(id);
      return next;
    });
  }

  /** Picks every listed design from the one clicked last up to this one. */
  reachTo(id: string): void {
    const ids = this.#list.designs().map((design) => design.id);
    const [from, to] = [ids.indexOf(this.#last ?? id), ids.indexOf(id)].toSorted((one, other) => one - other);
    if (from! < 0) return this.toggle(id);
    this.#last = id;
    this.#selected.update((selected) => selected.union(new Set(ids.slice(from, to! + 1))));
  }

  select(ids: readonly string[]): void {
    this.#selected.set(new Set(ids));
  }

  /** Lets go of designs that are gone. */
  drop(ids: readonly string[]): void {
    this.#selected.update((selected) => selected.difference(new Set(ids)));
  }

  clear(): void {
    this.#last = null;
    this.#selected.set(new Set());
  }
}
