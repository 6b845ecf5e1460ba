import { computed, linkedSignal, signal, type Signal } from '@angular/core';
import { mockupsIn, searchMockups } from '@vantelle/design-format/mockup/catalogue';
import { MOCKUP_CATALOGUE } from '@vantelle/design-format/mockup/catalogue.table';
import type { ListedMockup } from '@vantelle/design-format/mockup/types';

const ALL = { id: '', name: 'All' };

/** A kind of product, with how many mockups there are of it. */
interface FoundKind {
  id: string;
  name: string;
  count: number;
}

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
  /** The kinds of product in the open group. */
  readonly kinds = computed((): FoundKind[] => {
    const { id: group } = this.group();
    const { kinds = [] } = MOCKUP_CATALOGUE.find(({ id }) => id === group) ?? {};
    return kinds.map(({ kind, label }) => {
      return { id: kind, name: label, count: mockupsIn(this.#mockups(), group, kind).length };
    });
  });
  /** The one of them that shows; null for all. */
  readonly kind = linkedSignal<unknown, string | null>({ source: this.group, computation: () => null });
  readonly shown = computed(() => {
    const { id } = this.group();
    const inGroup = id ? mockupsIn(this.#mockups(), id, this.kind() ?? undefined) : this.#mockups();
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
