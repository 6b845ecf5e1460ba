import { Injectable, signal } from '@angular/core';
import { preference, type Preference } from '../../../services/preferences/preferences.ts';
import { shareHost } from '../../../services/host/share-host.ts';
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

  #part: string | null = null;

  readonly tab = this.#tab.asReadonly();

  /** `part`: what the panel shows first, where it has several views. */
  open(tab: string, part: string | null = null): void {
    this.#part = part;
    if (!SIDEBAR_PANELS.find((panel) => panel.tab === tab)?.bare) this.#last.set(tab);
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
