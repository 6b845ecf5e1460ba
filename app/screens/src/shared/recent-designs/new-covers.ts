import { DestroyRef, inject, type WritableSignal } from '@angular/core';
import type { LibraryRow } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** Shows covers in a list as soon as they are drawn, for as long as whoever calls this lives. */
export function showNewCovers(rows: WritableSignal<readonly LibraryRow[]>): void {
  const off = inject(PLATFORM_BRIDGE).onCoverDrawn?.((drawn) =>
    rows.update((listed) => listed.map((row) => (row.id === drawn.id ? { ...row, ...drawn } : row))),
  );
  if (off) inject(DestroyRef).onDestroy(off);
}
