import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import type { EtsyStatus } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Listing } from '../listing.ts';
import { outcomeOf } from '../outcome.ts';

/** The seller's shop. Nothing waits for it: without one, the listing is put on Etsy by hand. */
@Injectable()
export class EtsyShop {
  readonly #etsy = inject(PLATFORM_BRIDGE).etsy;
  readonly #listing = inject(Listing);
  readonly #status = signal<EtsyStatus | null>(null);

  /** Null as well while the seller has to allow access again. */
  readonly connection = computed(() => {
    const status = this.#status();
    return status?.connected ? (status.connections[0] ?? null) : null;
  });
  readonly connectionId = computed(() => this.connection()?.connectionId);
  readonly isUnreachable = computed(() => this.#status()?.mode === 'unreachable');
  /** Whether a shop can be connected and sent to. */
  readonly isOffered = computed(() => this.#status()?.available === true);
  readonly #hasLooked = signal(false);
  /** Known only once it was asked. */
  readonly isMissing = computed(() => this.#hasLooked() && !this.isOffered() && !this.isUnreachable());
  /** There was a shop, and it has to be connected again. */
  readonly isExpired = computed(
    () =>
      !this.connection() &&
      !this.isUnreachable() &&
      (this.#status()?.needsReconsent === true || this.#listing.accessEnded() > 0),
  );
  readonly connecting = signal(false);
  readonly checking = signal(false);

  constructor() {
    effect(() => {
      const connectionId = this.#listing.opened() ? this.connectionId() : undefined;
      if (connectionId) untracked(() => void this.#readCurrency(connectionId));
    });
    effect(() => {
      if (this.#listing.accessEnded()) untracked(() => void this.look(true));
    });
  }

  async #readCurrency(connectionId: string): Promise<void> {
    const { answer } = await outcomeOf(this.#etsy?.currency?.(connectionId));
    if (answer?.currency) this.#listing.takeCurrency(answer.currency);
  }

  /** Asks anew; `fresh` asks the service itself, whatever it said a moment ago. */
  async look(fresh = false): Promise<void> {
    const { answer } = await outcomeOf(this.#etsy?.status?.({ fresh }));
    if (answer) this.#status.set(answer);
    this.#hasLooked.set(true);
  }

  /** Asks the service itself because the seller wants to know. */
  async retry(): Promise<void> {
    if (this.checking()) return;
    this.checking.set(true);
    await this.look(true);
    this.checking.set(false);
  }

  /** Lets the seller allow access in the browser, which may take minutes. */
  async connect(): Promise<void> {
    if (this.connecting()) return;
    this.connecting.set(true);
    this.#listing.message.set('');
    const { answer, trouble } = await outcomeOf(this.#etsy?.connect?.());
    if (answer) await this.look();
    else this.#listing.message.set(trouble);
    this.connecting.set(false);
  }
}
