import { inject, Injectable, Injector, type ProviderToken } from '@angular/core';
import { ipcMessage, type ShareHost } from '@vantelle/host-bridge';
import { designsBefore } from './designs-in-window.ts';
import { WindowState } from './window-state.ts';

/** What opens designs in the editor. */
interface OpensDesigns {
  openDesign(id: string, page?: number): Promise<unknown>;
}

/**
 * Opens designs for the window's other screens. The editor stands on the canvas engine, which is most of the program:
 * the window starts without both, and what it shows at first reaches them through here.
 */
@Injectable({ providedIn: 'root' })
export class LazyEditor {
  readonly #injector = inject(Injector);
  readonly #state = inject(WindowState);
  /** Loads the editor. The window says how, since that stands above everything that asks for it. */
  load: () => Promise<ProviderToken<OpensDesigns>> = () =>
    Promise.reject(new Error('there is no editor here'));

  /** Shows a design, at a page counted from 0. */
  async openDesign(id: string, page?: number): Promise<void> {
    try {
      await this.#injector.get(await this.load()).openDesign(id, page);
    } catch (failure) {
      this.#state.say(`Could not open the editor: ${ipcMessage(failure)}`, 'error');
    }
  }

  /** Shows the one design of a browser page, and tells the page how that went. */
  async openShared({ designId, opened, failed }: ShareHost): Promise<void> {
    await this.openDesign(designId);
    if (this.#state.statusTone() === 'error') failed(this.#state.status());
    else opened();
  }

  /** After a crash people find the designs again that they were working on. */
  async openAgain(): Promise<void> {
    const before = designsBefore();
    if (!before) return;
    const failures = new Map<string, string>();
    const open = async (id: string, page?: number): Promise<void> => {
      await this.openDesign(id, page);
      if (this.#state.statusTone() === 'error') failures.set(id, this.#state.status());
    };
    for (const id of before.ids) await open(id);
    // Whoever has just left it closed isn't asked again.
    if (before.active && !failures.has(before.active)) await open(before.active, before.page);
    if (failures.size) this.#state.say([...new Set(failures.values())].join(' '), 'error');
    else this.#state.say('The window had stopped and started again. Your designs are open again.');
  }
}
