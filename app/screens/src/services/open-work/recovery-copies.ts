import { inject, Injectable } from '@angular/core';
import type { OpenDocument } from './design-store.ts';
import { PLATFORM_BRIDGE } from '../host/platform.ts';
import { documentBytes } from './document-bytes.ts';

/** Keeps copies of unsaved changes with the host, which offers them when their document is opened again. */
@Injectable({ providedIn: 'root' })
export class RecoveryCopies {
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** The documents that have unsaved changes to keep. */
  readonly #wanted = new Set<string>();

  /** Keeps this document; false when that failed. */
  async keep(document: OpenDocument): Promise<boolean> {
    if (!document.id || !this.#platform.writeRecovery) return false;
    this.#wanted.add(document.id);
    const bytes = await documentBytes(document);
    // The changes may have been saved meanwhile: a copy that came after that would be offered for nothing.
    if (!this.#wanted.has(document.id)) return true;
    return this.#platform.writeRecovery(document.id, bytes).catch(() => false);
  }

  /** The document's changes are saved or given up. */
  async remove(id: string): Promise<void> {
    this.#wanted.delete(id);
    await this.#platform.clearRecovery?.(id).catch(() => {});
  }
}
