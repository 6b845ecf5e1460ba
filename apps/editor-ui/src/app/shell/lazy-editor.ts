import { inject, Injectable, Injector } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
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
}
