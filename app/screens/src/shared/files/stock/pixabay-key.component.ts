import { Component, computed, inject, input, output, signal } from '@angular/core';
import { ipcMessage, type StockStatus } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';

const SAVED = 'Saved. Your key is used from now on.';
const REMOVED = 'Your key was removed from this computer.';

/** The person's own key of the stock-photo service. It stays with the host: the window learns its last characters. */
@Component({
  selector: 'pellu-pixabay-key',
  templateUrl: './pixabay-key.component.html',
  styleUrl: './pixabay-key.component.css',
})
export class PixabayKey {
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** Shows the box from the start, in place of a link that opens it. */
  readonly open = input(false);
  readonly changed = output<StockStatus>();

  protected readonly status = signal<StockStatus | null>(null);
  protected readonly opened = signal(false);
  protected readonly typed = signal('');
  protected readonly said = signal<{ text: string; bad: boolean } | null>(null);
  protected readonly busy = signal(false);
  protected readonly shown = computed(() => this.open() || this.opened());

  constructor() {
    this.#platform.stockStatus?.().then(
      (status) => this.status.set(status),
      () => {},
    );
  }

  protected type(text: string): void {
    this.typed.set(text);
    this.said.set(null);
  }

  protected save(): Promise<void> | void {
    if (this.typed().trim()) return this.#change(SAVED, () => this.#platform.setStockKey!(this.typed()));
  }

  protected remove(): Promise<void> {
    return this.#change(REMOVED, () => this.#platform.removeStockKey!());
  }

  async #change(
    done: string,
    change: () => Promise<StockStatus | { error: { message: string } }>,
  ): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    const answer = await change().catch((failure: unknown) => ({ error: { message: ipcMessage(failure) } }));
    this.busy.set(false);
    if ('error' in answer) return this.said.set({ text: answer.error.message, bad: true });
    this.typed.set('');
    this.said.set({ text: done, bad: false });
    this.status.set(answer);
    this.changed.emit(answer);
  }
}
