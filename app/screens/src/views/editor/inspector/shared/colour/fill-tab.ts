import { computed, inject, signal, untracked, type Signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';

/**
 * The tab that shows for the chosen element: the one that was last picked for it while the panel is open, else the one of what
 * the element had when it was chosen.
 */
export function fillTab<Tab>(ofElement: () => Tab): { tab: Signal<Tab>; pick(tab: Tab): void } {
  const page = inject(OpenPage);
  const id = computed(() => page.selection()?.id);
  const picked = signal<{ id?: string; tab: Tab } | null>(null);
  const first = computed(() => {
    id();
    return untracked(ofElement);
  });
  return {
    tab: computed(() => {
      const last = picked();
      return last && last.id === id() ? last.tab : first();
    }),
    pick: (tab) => picked.set({ id: id(), tab }),
  };
}
