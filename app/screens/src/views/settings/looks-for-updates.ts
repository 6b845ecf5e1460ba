import { inject, signal } from '@angular/core';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import type { Switched } from './switches.table.ts';

/** Whether the host looks for updates: null until it has answered, and for a copy that never looks. */
export function looksForUpdates(): Switched {
  const host = inject(PLATFORM_BRIDGE);
  const looks = signal<boolean | null>(null);
  void host.looksForUpdates?.().then((answer) => looks.set(answer));
  return Object.assign(() => looks(), {
    set: async (on: boolean) => looks.set((await host.lookForUpdates?.(on)) ?? null),
  });
}
