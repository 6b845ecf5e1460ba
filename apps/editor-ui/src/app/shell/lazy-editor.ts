import { inject, Injectable, Injector } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { designsBefore } from './designs-in-window.ts';
import { WindowState } from './window-state.ts';

/**
 * Opens designs for the window's other screens. The editor stands on the canvas engine, which is most of the program:
 * the window starts without both, and what it shows at first reaches them through here.
 */
@Injectable({ providedIn: 'root' })
export class LazyEditor {
  readonly #injector = inject(Injector);
  readonly #state = inject(WindowState);

  /** Shows a design, at a page counted from 0. */
  async openDesign(id: string, page?: number): Promise<void> {
    try {
      const { DesignTabs } = await import('../open-designs/index.ts');
      await this.#injector.get(DesignTabs).openDesign(id, page);
    } catch (failure) {
      this.#state.say(`Could not open the editor: ${ipcMessage(failure)}`, 'error');
    }
  }

  /** After a crash people find the designs again that they were working on. */
  async openAgain(): Promise<void> {
    const before = designsBefore();
    if (!before) return;
    for (const id of before.ids) await this.openDesign(id);
    if (before.active) await this.openDesign(before.active, before.page);
    if (this.#state.view() === 'editor')
      this.#state.say('The window had stopped and started again. Your designs are open again.');
  }
}
