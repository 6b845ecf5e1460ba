import { computed, inject, Injectable, signal } from '@angular/core';
import { refused, type CollectionSummary } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

export type NamedCollection = Pick<CollectionSummary, 'id' | 'name'>;

/** Which part of the library shows. New designs go into the collection showing. */
@Injectable({ providedIn: 'root' })
export class ChosenScope {
  readonly #host = inject(PLATFORM_BRIDGE);
  readonly #showing = signal<'all' | 'uncollected' | NamedCollection>('all');

  readonly collection = computed(() => {
    const showing = this.#showing();
    return typeof showing === 'string' ? null : showing;
  });
  /** The designs that are in no collection show. */
  readonly uncollected = computed(() => this.#showing() === 'uncollected');

  showAll(): void {
    this.#showing.set('all');
  }
  showUncollected(): void {
    this.#showing.set('uncollected');
  }
  showCollection({ id, name }: NamedCollection): void {
    this.#showing.set({ id, name });
  }

  /** Adds designs to a collection; answers its name when they went in. Otherwise they just stay in the library. */
  async file(
    ids: readonly string[],
    into: NamedCollection | null = this.collection(),
  ): Promise<string | null> {
    const designIds = ids.filter(Boolean);
    const add = this.#host.collections?.add;
    if (!into || !designIds.length || !add) return null;
    const answer = await add(into.id, { designIds }).catch(() => null);
    return answer && !refused(answer) ? into.name : null;
  }
}
