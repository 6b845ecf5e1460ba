import { inject, Injectable, signal } from '@angular/core';
import { EditorPrefs } from '../../state/editor-prefs.ts';
import type { SidebarTab } from '../../state/editor-prefs-record.ts';
import { SIDEBAR_PANELS } from './sidebar-panels.ts';

const isKnown = (stored: SidebarTab): boolean => SIDEBAR_PANELS.some(({ tab }) => tab === stored);

/** Which panel of the side bar is open. The last one is open again when the editor starts, unless it draws on the page. */
@Injectable({ providedIn: 'root' })
export class OpenPanel {
  readonly #prefs = inject(EditorPrefs);
  readonly #tab = signal<SidebarTab | null>(this.#stored());

  readonly tab = this.#tab.asReadonly();

  #stored(): SidebarTab {
    const { sidebarTab } = this.#prefs.state();
    return isKnown(sidebarTab) ? sidebarTab : 'layers';
  }

  open(tab: SidebarTab, isKept = true): void {
    if (isKept) this.#prefs.setSidebarTab(tab);
    this.#tab.set(tab);
  }

  close(): void {
    this.#tab.set(null);
  }

  toggle(tab: SidebarTab, isKept = true): void {
    if (this.#tab() === tab) this.close();
    else this.open(tab, isKept);
  }
}
