import { computed, inject, Injectable, signal } from '@angular/core';
import { ipcMessage, type LocalProfile } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from './platform.ts';

/** The local profile: a name that stays on this computer. There is no account behind it. */
@Injectable({ providedIn: 'root' })
export class AuthStore {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #session = signal<LocalProfile | null>(null);
  readonly #checked = signal(false);
  readonly #busy = signal(false);
  readonly #error = signal<string | null>(null);

  readonly session = this.#session.asReadonly();
  /** The host has said whether there is a profile. */
  readonly checked = this.#checked.asReadonly();
  readonly busy = this.#busy.asReadonly();
  readonly error = this.#error.asReadonly();
  readonly signedIn = computed(() => this.#session() !== null);
  readonly displayName = computed(() => this.#session()?.displayName ?? '');
  /** What stands for the name where there is room for one letter. */
  readonly initial = computed(() => (this.displayName() || '?').match(/\S/u)?.[0].toUpperCase() ?? '');

  async check(): Promise<void> {
    try {
      this.#session.set((await this.#platform.currentSession?.()) ?? null);
    } catch (failure) {
      this.#error.set(ipcMessage(failure));
    } finally {
      this.#checked.set(true);
    }
  }

  /** True when the name is kept. */
  async signIn(displayName: string): Promise<boolean> {
    if (!this.#platform.signIn) return false;
    this.#busy.set(true);
    this.#error.set(null);
    try {
      this.#session.set(await this.#platform.signIn(displayName));
      return true;
    } catch (failure) {
      this.#error.set(ipcMessage(failure));
      return false;
    } finally {
      this.#busy.set(false);
    }
  }

  /** Forgets the profile. A failure goes to the caller, and the profile stays. */
  async signOut(): Promise<void> {
    if (!this.#platform.signOut) return;
    await this.#platform.signOut();
    this.#session.set(null);
  }
}
