import { Injectable, signal } from '@angular/core';
import { preference, type Preference } from '../../state/preferences.ts';
import { shareHost } from '../../shell/index.ts';
import { SIDEBAR_PANELS } from './sidebar-panels.ts';

const LAST_TAB: Preference<string> = {
  name: 'sidebarTab',
  read: (stored) => SIDEBAR_PANELS.find(({ tab }) => tab === stored)?.tab ?? 'layers',
};

/**
 * Which panel of the side bar is open. The last one is open again when the editor starts, unless it draws on the page.
 * Whoever opens a link sees the design first, and nothing else.
 */
@Injectable({ providedIn: 'root' })
export class OpenPanel {
  readonly #last = preference(LAST_TAB);
  readonly #tab = signal<string | null>(shareHost ? null : this.#last());

  readonly tab = this.#tab.asReadonly();

  open(tab: string): void {
    if (!SIDEBAR_PANELS.find((panel) => panel.tab === tab)?.bare) this.#last.set(tab);
    this.#tab.set(tab);
  }

  close(): void {
    this.#tab.set(null);
  }
}
