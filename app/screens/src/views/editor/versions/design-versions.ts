import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, type DesignVersion } from '@vantelle/host-bridge';
import { freeTemplateEditor, shareHost } from '../../../services/host/share-host.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { WindowState } from '../../../services/window/window-state.ts';
import { OpenPage } from '../page/open-page.ts';
import { DesignSaving, DesignTabs } from '../open-designs/index.ts';

/** Earlier states of the template that somebody edits on a site; nothing else has any. */
@Injectable({ providedIn: 'root' })
export class DesignVersions {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #saving = inject(DesignSaving);
  readonly #tabs = inject(DesignTabs);
  readonly #state = inject(WindowState);
  readonly versions = signal<readonly DesignVersion[]>([]);
  readonly historyLoading = signal(false);
  /** A version is being saved or restored. */
  readonly historyBusy = signal(false);
  readonly historyError = signal('');

  /** Fetches the list anew; the last one stays in view until it comes. */
  async openVersionHistory(): Promise<void> {
    if (!freeTemplateEditor || !this.#platform.listDesignVersions) return;
    this.historyError.set('');
    this.historyLoading.set(true);
    try {
      this.versions.set(await this.#platform.listDesignVersions());
    } catch (failure) {
      this.historyError.set(`Could not load history: ${ipcMessage(failure)}`);
    } finally {
      this.historyLoading.set(false);
    }
  }

  async saveVersionNow(): Promise<void> {
    const save = this.#platform.saveDesignVersion;
    if (!save) return;
    await this.#run('Could not save version', async () => {
      await this.#saveChanges('Your current changes could not be saved.', true);
      this.versions.set(await save('Saved version'));
      this.#state.say('Version saved on this device');
    });
  }

  /** Answers whether the version shows. */
  async restoreVersion(id: string): Promise<boolean> {
    const restore = this.#platform.restoreDesignVersion;
    if (!restore) return false;
    return this.#run('Could not restore version', async () => {
      await this.#saveChanges('Your current changes could not be saved, so nothing was restored.');
      this.versions.set(await restore(id));
      const { designId } = shareHost!;
      this.#tabs.replaceDocument(designId, await this.#platform.loadDesign!(designId), false);
      this.#state.say('Version restored; your previous work remains in History');
    });
  }

  /** Does one thing at a time, and nothing while the design is being saved. */
  async #run(trouble: string, work: () => Promise<void>): Promise<boolean> {
    if (!freeTemplateEditor || this.historyBusy() || this.#saving.saving()) return false;
    this.historyBusy.set(true);
    this.historyError.set('');
    try {
      await work();
      return true;
    } catch (failure) {
      this.historyError.set(`${trouble}: ${ipcMessage(failure)}`);
      return false;
    } finally {
      this.historyBusy.set(false);
    }
  }

  async #saveChanges(trouble: string, always = false): Promise<void> {
    if (always || this.#page.dirty()) await this.#saving.save();
    if (this.#page.dirty() || shareHost!.notKept()) throw new Error(trouble);
  }
}
