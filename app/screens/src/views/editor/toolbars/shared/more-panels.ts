import { computed, inject, Injector, type Signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { FocusPanel } from '../../inspector/focus-panel.ts';
import type { InspectorPanel } from '../../inspector/inspector-panel.ts';
import type { MoreRow } from './more-rows.ts';

/** The inspector's panels that a toolbar offers in its More menu, as far as what is chosen can take them. */
export function morePanels(
  subject: InspectorPanel['subject'],
  keys: readonly string[],
): Signal<readonly MoreRow[]> {
  const page = inject(OpenPage);
  const focus = inject(FocusPanel);
  const injector = inject(Injector);
  return computed(() => {
    const chosen = page.selection();
    if (!chosen) return [];
    return keys
      .flatMap((key) => focus.find(subject, key) ?? [])
      .filter((panel) => focus.allowed(panel))
      .map((panel) => ({
        key: panel.key,
        icon: panel.icon,
        name: panel.title,
        used: !!panel.inUse?.(chosen, (type) => injector.get(type)),
        run: () => focus.open(subject, panel.key),
      }));
  });
}
