import { computed, effect, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { dropMissingAssets } from '@vantelle/design-format';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../services/window/window-state.ts';
import { DesignStore, type OpenDocument } from '../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { DesignSaving } from './design-saving.ts';
import { DesignTabs } from './design-tabs.ts';

/** How often it is looked whether they have come. */
const PAUSE_MS = 10_000;

const missingOf = (document: OpenDocument | null): readonly string[] => document?.missingAssets ?? [];

const droppedNote = (count: number): string => {
  if (!count) return 'Nothing needed removing';
  return `${count} ${count === 1 ? 'element' : 'elements'} removed — their pictures were gone`;
};

/** The pictures of the open design that are no longer in the library. */
@Injectable({ providedIn: 'root' })
export class MissingPictures {
  readonly #store = inject(DesignStore);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #state = inject(WindowState);
  readonly #tabs = inject(DesignTabs);
  readonly #saving = inject(DesignSaving);
  readonly #dropping = signal(false);

  readonly missing = computed(() => missingOf(this.#store.document()));
  /** The person has said what becomes of them; every design that comes to the board asks anew. */
  readonly missingSettled = linkedSignal({ source: this.#tabs.activeTab, computation: () => false });
  readonly dropping = this.#dropping.asReadonly();
  /** Some of them have arrived since the design was opened. */
  readonly haveCome = linkedSignal({ source: this.missing, computation: () => false });
  readonly canDrop = Boolean(this.#platform.dropMissingAssets);

  constructor() {
    effect((onCleanup) => {
      if (!this.missing().length || this.haveCome()) return;
      const look = (): void => void this.#look().catch(() => {});
      const timer = setInterval(look, PAUSE_MS);
      window.addEventListener('focus', look);
      const off = this.#platform.onFilesChanged?.(look);
      onCleanup(() => {
        off?.();
        clearInterval(timer);
        window.removeEventListener('focus', look);
      });
    });
  }

  async #look(): Promise<void> {
    const missing = this.missing();
    const still = (await this.#platform.missingFiles?.([...missing])) ?? missing;
    if (still.length < missing.length && missing === this.missing()) this.haveCome.set(true);
  }

  /** Shows the design with what has come. */
  async showCome(): Promise<void> {
    const id = this.#store.document()?.id;
    if (!id || !(await this.#saving.bringUpToDate())) return;
    const stored = await this.#platform.loadDesign?.(id).catch(() => null);
    if (stored) this.#tabs.replaceDocument(id, stored, false);
  }

  /** Takes the elements whose pictures are gone out of the stored design and out of the open one; none while some can be shown again. */
  async dropMissing(): Promise<void> {
    const id = this.#store.document()?.id;
    if (!id || !this.#platform.dropMissingAssets) return;
    this.#dropping.set(true);
    try {
      await this.#saving.board.beforeSwitch();
      await this.#look();
      if (this.haveCome()) return;
      const { dropped } = await this.#platform.dropMissingAssets(id);
      this.#dropFromOpen(id);
      this.missingSettled.set(true);
      this.#state.say(droppedNote(dropped));
    } catch (failure) {
      this.#state.say(`Could not tidy the design: ${ipcMessage(failure)}`, 'error');
    } finally {
      this.#dropping.set(false);
    }
  }

  /** The open design keeps its unsaved changes: the same elements go from it as from the stored one. */
  #dropFromOpen(id: string): void {
    const open = structuredClone(this.#tabs.openDocument(id));
    if (!open) return;
    const gone = new Set(missingOf(open));
    dropMissingAssets(open, (file) => gone.has(file));
    delete open['missingAssets'];
    this.#tabs.replaceDocument(id, open);
  }
}
