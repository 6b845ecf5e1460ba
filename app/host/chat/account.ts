import { isRecord, text, type UnknownRecord } from '@vantelle/design-format';
import type { ChatAccount } from '@vantelle/host-bridge';
import type { ProgramLink } from './program-link.ts';

interface SignIn {
  id: string | null;
  finished: PromiseWithResolvers<void>;
}

function accountOf({ account }: UnknownRecord): ChatAccount | null {
  if (!isRecord(account)) return null;
  if (account.type !== 'chatgpt') return { type: text(account.type) };
  return { type: 'chatgpt', email: text(account.email) || null, plan: text(account.planType) || null };
}

/** Whose account the program works on. The program signs people in by itself, in their browser. */
export class Account {
  current: ChatAccount | null = null;
  #signIn: SignIn | null = null;

  async read(link: ProgramLink): Promise<ChatAccount | null> {
    this.current = accountOf(await link.request('account/read', { refreshToken: false }));
    return this.current;
  }

  /** Settles when the person has finished in the browser, where `open` shows the page. */
  async signIn(link: ProgramLink, open: (address: string) => Promise<void>): Promise<ChatAccount | null> {
    await this.cancel(link);
    const signIn: SignIn = { id: null, finished: Promise.withResolvers() };
    signIn.finished.promise.catch(() => {}); // it may fail before anybody waits for it
    this.#signIn = signIn;
    try {
      const { loginId, authUrl } = await link.request('account/login/start', { type: 'chatgpt' });
      signIn.id = text(loginId);
      await open(text(authUrl)).catch(async (failure: unknown) => {
        await this.cancel(link);
        throw failure;
      });
      await signIn.finished.promise;
    } finally {
      if (this.#signIn === signIn) this.#signIn = null;
    }
    return this.read(link);
  }

  async cancel(link: ProgramLink | null): Promise<void> {
    const signIn = this.#signIn;
    if (!signIn) return;
    this.#signIn = null;
    await link?.request('account/login/cancel', { loginId: signIn.id }).catch(() => {});
    signIn.finished.reject(new Error('Sign-in cancelled.'));
  }

  /** The program says how a sign-in has ended. */
  finish({ loginId, success, error }: UnknownRecord): void {
    const signIn = this.#signIn;
    if (!signIn || (loginId && signIn.id && loginId !== signIn.id)) return;
    if (success) signIn.finished.resolve();
    else signIn.finished.reject(new Error(text(error) || 'Sign-in did not finish.'));
  }

  programIsGone = (): void => this.#signIn?.finished.reject(new Error('Codex stopped.'));
}
