import { inject, Injectable, linkedSignal } from '@angular/core';
import { EditorPrefs } from '../../state/editor-prefs.ts';
import type { SidebarTab } from '../../state/editor-prefs-record.ts';

/** Which panel of the side bar is open. The last one opened is remembered. */
@Injectable({ providedIn: 'root' })
export class OpenPanel {
  readonly #prefs = inject(EditorPrefs);
  readonly #tab = linkedSignal<SidebarTab | null>(() => this.#prefs.state().sidebarTab);

  readonly tab = this.#tab.asReadonly();

  open(tab: SidebarTab): void {
    this.#prefs.setSidebarTab(tab);
    this.#tab.set(tab);
  }

  close(): void {
    this.#tab.set(null);
  }

  toggle(tab: SidebarTab): void {
    if (this.#tab() === tab) this.close();
    else this.open(tab);
  }
}
