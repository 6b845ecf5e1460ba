import { computed, Injectable, signal } from '@angular/core';
import { preference, type Preference } from '../../../services/preferences/preferences.ts';
import { shareHost } from '../../../services/host/share-host.ts';
import type { SidebarPanel } from './sidebar-panel.ts';

const USUAL_TAB = 'layers';
const LAST_TAB: Preference<string> = {
  name: 'sidebarTab',
  read: (stored) => (typeof stored === 'string' ? stored : USUAL_TAB),
};

/**
 * Which panel of the side bar is open. The last one is open again when the editor starts, unless it draws on the page.
 * Whoever opens a link sees the design first, and nothing else.
 */
@Injectable({ providedIn: 'root' })
export class OpenPanel {
  /** All panels of the side bar. The workspace brings them, since many of them open others. */
  readonly panels = signal<readonly SidebarPanel[]>([]);

  readonly #last = preference(LAST_TAB);
  readonly #tab = signal<string | null>(shareHost ? null : this.#last());

  #part: string | null = null;

  /** One that was stored may be gone by now. */
  readonly tab = computed(() => {
    const tab = this.#tab();
    return tab === null || this.#find(tab) ? tab : USUAL_TAB;
  });

  #find(tab: string): SidebarPanel | undefined {
    return this.panels().find((panel) => panel.tab === tab);
  }

  /** `part`: what the panel shows first, where it has several views. */
  open(tab: string, part: string | null = null): void {
    this.#part = part;
    if (!this.#find(tab)?.bare) this.#last.set(tab);
    this.#tab.set(tab);
  }

  /** For the panel that opens. */
  takePart(): string | null {
    const part = this.#part;
    this.#part = null;
    return part;
  }

  close(): void {
    this.#tab.set(null);
  }
}
