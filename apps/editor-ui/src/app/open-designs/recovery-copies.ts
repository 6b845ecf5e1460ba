import { effect, inject, Injectable } from '@angular/core';
import { WindowState } from '../shell/index.ts';
import { CanvasBridge } from '../state/bridge/canvas-bridge.ts';
import { DesignStore, type OpenDocument } from '../state/design-store.ts';
import { withContent } from '../state/page-edits.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { documentBytes } from './document-bytes.ts';
import { SaveQueue } from './save-queue.ts';

/** How much work a power cut may cost. */
const PERIOD_MS = 3000;

/** What the last copy of the design on the board held. */
interface Kept {
  document: OpenDocument;
  step: number;
  page: string;
}

/** Keeps copies of unsaved changes with the host, which offers them when their design is opened again. */
@Injectable({ providedIn: 'root' })
export class RecoveryCopies {
  readonly #store = inject(DesignStore);
  readonly #bridge = inject(CanvasBridge);
  readonly #platform = inject(PLATFORM_BRIDGE);
  #kept: Kept | null = null;
  /** The designs that have unsaved changes to keep. */
  readonly #wanted = new Set<string>();

  constructor() {
    const saves = inject(SaveQueue);
    inject(WindowState).onLeaveEditor(() => void this.write());
    effect((onCleanup) => {
      if (!this.#bridge.dirty()) return;
      const timer = setInterval(() => !saves.busy() && void this.write(), PERIOD_MS);
      onCleanup(() => clearInterval(timer));
    });
  }

  /** Keeps the design on the board as it is now, unless it has no unsaved changes or the last copy holds them. */
  async write(): Promise<void> {
    const document = this.#store.document();
    if (!document || !this.#bridge.dirty()) return;
    const kept = this.#kept?.document === document ? this.#kept : null;
    const step = this.#bridge.historyStep();
    // Reading the page ends what is only shown for trying, so it is read only when it may have changed.
    if (kept?.step === step && !this.#bridge.isEditingText()) return;
    const content = this.#bridge.serialisePage();
    const page = JSON.stringify(content);
    this.#kept = { document, step, page };
    if (kept?.page === page) return;
    const copy = content ? withContent(document, this.#store.pageIndex(), content) : document;
    if (!(await this.keep(copy))) this.#kept = null;
  }

  /** Keeps this document; false when that failed. */
  async keep(document: OpenDocument): Promise<boolean> {
    if (!document.id || !this.#platform.writeRecovery) return false;
    this.#wanted.add(document.id);
    const bytes = await documentBytes(document);
    // The changes may have been saved meanwhile: a copy that came after that would be offered for nothing.
    if (!this.#wanted.has(document.id)) return true;
    return this.#platform.writeRecovery(document.id, bytes).catch(() => false);
  }

  /** The design's changes are saved or given up. */
  async remove(id: string): Promise<void> {
    this.#kept = null;
    this.#wanted.delete(id);
    await this.#platform.clearRecovery?.(id).catch(() => {});
  }
}
