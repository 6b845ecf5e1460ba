import { computed, signal, type Signal } from '@angular/core';
import { mockupsIn, searchMockups } from '@vantelle/design-format/mockup/catalogue';
import { MOCKUP_CATALOGUE } from '@vantelle/design-format/mockup/catalogue.table';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';

const ALL = { id: '', name: 'All' };

/** Narrows mockups down to a group of the catalogue and to words. */
export class MockupFinder {
  readonly group = signal(ALL);
  readonly query = signal('');
  readonly #mockups: Signal<readonly ListedMockup[]>;
  /** Those that have something to show. */
  readonly groups = computed(() => [
    ALL,
    ...MOCKUP_CATALOGUE.filter(({ id }) => mockupsIn(this.#mockups(), id).length > 0).map(
      ({ id, label }) => ({
        id,
        name: label,
      }),
    ),
  ]);
  readonly shown = computed(() => {
    const { id } = this.group();
    const inGroup = id ? mockupsIn(this.#mockups(), id) : this.#mockups();
    return searchMockups(inGroup, this.query());
  });
  readonly nothing = computed(() => {
    const words = this.query().trim();
    return words ? `No mockup matches “${words}”.` : 'No mockups here yet.';
  });

  constructor(mockups: Signal<readonly ListedMockup[]>) {
    this.#mockups = mockups;
  }
}
