import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { canBe } from '@vantelle/design-format';
import type { LibraryRow } from '@vantelle/host-bridge';
import { WindowState } from '../../services/window/window-state.ts';
import { allDesigns } from '../../services/host/all-designs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** The designs that can be printed: all but videos, however many the library has. */
@Injectable({ providedIn: 'root' })
export class DesignRows {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #state = inject(WindowState);
  readonly #rows = signal<readonly LibraryRow[]>([]);
  readonly #byId = computed(() => new Map(this.#rows().map((row) => [row.id, row])));
  /** Counts the readings: what an older one answers is dropped. */
  #reading = 0;
  /** The design edited last comes first. */
  readonly rows = this.#rows.asReadonly();
  /** Those that an Etsy listing can be made of: the form for it stands over the editor. */
  readonly listable = computed(() => this.#rows().filter(({ madeWith }) => !madeWith));

  constructor() {
    const isShown = computed(() => this.#state.view() === 'products');
    // Designs may have changed while people were elsewhere.
    effect(() => {
      if (isShown() || this.#reading === 0) untracked(() => void this.read());
    });
    this.#host.onCoverDrawn?.(({ id, cover }) =>
      this.#rows.update((rows) => rows.map((row) => (row.id === id ? { ...row, cover } : row))),
    );
  }

  /** Null for a design that the library no longer has. */
  of(id: string): LibraryRow | null {
    return this.#byId().get(id) ?? null;
  }

  /** Reads the library again, after a design was made or changed. */
  async read(): Promise<void> {
    const reading = ++this.#reading;
    const rows = await allDesigns(this.#host).catch(() => this.#rows());
    const printable = rows.filter(({ madeWith }) => canBe(madeWith ?? 'design', 'pictures'));
    if (reading === this.#reading) this.#rows.set(printable);
  }
}
