import { computed, Injectable, signal, type Signal, type TemplateRef } from '@angular/core';

/** What a screen of the home offers to the find bar above it. */
export interface FindSpec {
  placeholder?: string;
  /** The search field's accessible name. */
  label?: string;
  query: Signal<string>;
  /** Takes what is typed into the search field. */
  find(text: string): void;
  /** Some filter or order differs from its default. */
  active: Signal<boolean>;
  /** The words for what is in force. */
  summary: Signal<string>;
  /** Puts every filter and order back to its default. */
  clear?: () => void;
  /** The controls that narrow the screen's list; a screen may have nothing but its search. */
  options?: TemplateRef<unknown>;
  /** The controls that order it. */
  sorts?: TemplateRef<unknown>;
}

/** The search that the home screen showing offers; null leaves the find bar to the library. */
@Injectable({ providedIn: 'root' })
export class HomeFind {
  readonly #spec = signal<FindSpec | null>(null);
  readonly spec = this.#spec.asReadonly();
  /** Something is looked for: a page then shows what is found, and nothing else. */
  readonly isSearching = computed(() => {
    const spec = this.#spec();
    return spec !== null && (spec.query().trim() !== '' || spec.active());
  });

  /** Returns how to take the offer back; that leaves a newer one in place. */
  offer(spec: FindSpec): () => void {
    this.#spec.set(spec);
    return () => this.#spec.update((offered) => (offered === spec ? null : offered));
  }
}
