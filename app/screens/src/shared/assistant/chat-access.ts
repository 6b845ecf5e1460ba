import { computed, inject, Injectable, signal } from '@angular/core';
import {
  ipcMessage,
  type ChatAccount,
  type ChatAnswer,
  type ChatAvailable,
  type ChatEvent,
  type InstallProgress,
} from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** How far the person is on the way to the chat. */
export type Access = 'loading' | 'missing' | 'error' | 'sign-in' | 'chat';

/** A call of the host whose failure is an answer, too. */
export async function answerOf<Given>(
  call: Promise<ChatAnswer<Given>> | undefined,
): Promise<ChatAnswer<Given>> {
  try {
    return (await call) ?? { ok: false, message: 'Not available here.' };
  } catch (failure) {
    return { ok: false, message: ipcMessage(failure) };
  }
}

/** The way to the chat: the assistant's program, and the person's account. */
@Injectable({ providedIn: 'root' })
export class ChatAccess {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #chat = this.#platform.chat;
  readonly state = signal<Access>('loading');
  /** Why the chat can't be used. */
  readonly problem = signal('');
  /** What has just gone wrong, in a sentence. */
  readonly notice = signal('');
  readonly available = signal<ChatAvailable | null>(null);
  readonly account = signal<ChatAccount | null>(null);
  /** The design that the assistant works on. */
  readonly workingOn = signal<string | null>(null);
  readonly installing = signal<InstallProgress | null>(null);
  readonly signingIn = signal(false);
  readonly percent = computed(() => {
    const { received = 0, total = 1 } = this.installing() ?? {};
    return Math.min(100, Math.round((received / Math.max(1, total)) * 100));
  });

  constructor() {
    this.#platform.onChatEvent?.((event) => this.#hear(event));
  }

  /** Finds out how far the person is. */
  async check(): Promise<void> {
    this.notice.set('');
    const available = await this.#chat?.available?.().catch(() => null);
    this.available.set(available ?? null);
    if (available && !available.installed) return this.state.set('missing');
    const status = await answerOf(this.#chat?.status?.());
    if (!status.ok) {
      this.problem.set(status.message);
      return this.state.set('error');
    }
    this.workingOn.set(status.workingOn);
    this.#setAccount(status.account);
  }

  async install(): Promise<void> {
    this.notice.set('');
    this.installing.set({ received: 0, total: 1, phase: 'download' });
    const answer = await answerOf(this.#chat?.install?.());
    this.installing.set(null);
    if (answer.ok) await this.check();
    else this.notice.set(answer.message);
  }

  async signIn(): Promise<void> {
    this.notice.set('');
    this.signingIn.set(true);
    const answer = await answerOf(this.#chat?.signIn?.());
    this.signingIn.set(false);
    if (answer.ok) this.#setAccount(answer.account);
    else if (!/cancel/i.test(answer.message)) this.notice.set(answer.message);
  }

  cancelSignIn = (): void => void this.#chat?.cancelSignIn?.();

  async signOut(): Promise<void> {
    const answer = await answerOf(this.#chat?.signOut?.());
    if (answer.ok) this.#setAccount(null);
    else this.notice.set(answer.message);
  }

  #setAccount(account: ChatAccount | null): void {
    this.account.set(account);
    this.state.set(account ? 'chat' : 'sign-in');
  }

  #hear(event: ChatEvent): void {
    if (event.kind === 'install') this.installing.update((now) => now && event);
    else if (event.kind === 'error') this.notice.set(event.message);
    else if (event.kind === 'account' && !this.signingIn()) this.#setAccount(event.account);
  }
}
