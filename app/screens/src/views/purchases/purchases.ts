import { inject, Injectable, signal } from '@angular/core';
import {
  ipcMessage,
  refused,
  type ImportedDesign,
  type PurchaseCollision,
  type PurchaseDecision,
  type PurchaseItem,
  type PurchaseList,
  type QuorrinStatus,
  type Refusal,
} from '@vantelle/host-bridge';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { DesignRenames } from '../../services/open-work/design-renames.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** The line of news above the purchases. */
export interface PurchaseNews {
  text: string;
  isBad: boolean;
  /** The design that it tells of. */
  designId?: string;
}

const failed = (failure: unknown): Refusal => ({
  error: { code: 'unavailable', message: ipcMessage(failure) },
});

/** What the person bought on the web shop. Connecting and imports go on while the window shows something else. */
@Injectable({ providedIn: 'root' })
export class Purchases {
  readonly #shop = inject(PLATFORM_BRIDGE).quorrin;
  readonly #window = inject(WindowState);
  readonly #dialogs = inject(AppDialogs);
  readonly #designs = inject(DesignRenames);
  readonly #status = signal<QuorrinStatus | null>(null);
  readonly #list = signal<PurchaseList | null>(null);
  readonly #news = signal<PurchaseNews | null>(null);
  readonly #refreshing = signal(false);
  readonly #disconnecting = signal(false);
  readonly #importing = signal<readonly string[]>([]);
  /** This window waits for the answer to a sign-in. */
  #isConnecting = false;

  /** Null until the host has answered. */
  readonly status = this.#status.asReadonly();
  readonly list = this.#list.asReadonly();
  readonly news = this.#news.asReadonly();
  readonly refreshing = this.#refreshing.asReadonly();
  readonly disconnecting = this.#disconnecting.asReadonly();
  /** The ids of the purchases that are on their way. */
  readonly importing = this.#importing.asReadonly();

  constructor() {
    inject(PLATFORM_BRIDGE).onSigningIn?.((status) => {
      const isOver = this.#status()?.connecting === true && !status.connecting;
      this.#status.set(status);
      // It began before the window was loaded anew.
      if (isOver && !this.#isConnecting) void this.open();
    });
  }

  /** Shows what was kept, and asks the shop when that is old. */
  async open(): Promise<void> {
    this.#news.set(null);
    await this.#read();
    if (this.#list()?.stale) await this.refresh();
  }

  async connect(): Promise<void> {
    this.#news.set(null);
    this.#status.update((status) => status && { ...status, connecting: true });
    this.#isConnecting = true;
    const answer = await this.#shop?.connect?.().catch(failed);
    this.#isConnecting = false;
    await this.#read();
    if (!answer || refused(answer)) return this.#complain(answer);
    if (!answer.ok) return answer.code === 'cancelled' ? undefined : this.#complain({ error: answer });
    this.#tell({ text: `Connected as ${answer.account.name}.`, isBad: false });
    await this.refresh();
  }

  async cancel(): Promise<void> {
    await this.#shop?.cancel?.();
    // The sign-in may have begun before this page did.
    await this.#read();
  }

  /** The shop is told first, which may take seconds. */
  async disconnect(): Promise<void> {
    this.#news.set(null);
    this.#disconnecting.set(true);
    const answer = await this.#shop?.logout?.().catch(failed);
    if (refused(answer)) this.#complain(answer);
    await this.#read();
    this.#disconnecting.set(false);
  }

  refresh(): Promise<void> {
    return this.#fetch(this.#shop?.refresh);
  }

  more(): Promise<void> {
    return this.#fetch(this.#shop?.more);
  }

  /** Brings a purchase into the library. One that is there already is replaced only when the person says so. */
  async import(purchase: PurchaseItem, decision?: PurchaseDecision): Promise<void> {
    const { entitlementId } = purchase;
    this.#news.set(null);
    this.#importing.update((ids) => [...ids, entitlementId]);
    const answer = await this.#shop?.import?.(entitlementId, decision && { decision }).catch(failed);
    this.#importing.update((ids) => ids.filter((id) => id !== entitlementId));
    if (!answer || refused(answer)) {
      this.#complain(answer);
      if (answer?.error.code === 'connection_expired') await this.#read();
    } else if (answer.ok) {
      this.#note(entitlementId, answer.id);
      this.#welcome(answer);
    } else if ('collision' in answer) {
      this.#note(entitlementId, answer.collision.id);
      await this.import(purchase, await this.#choose(answer.collision));
    }
  }

  #note(entitlementId: string, designId: string): void {
    this.#list.update(
      (list) => list && { ...list, imported: { ...list.imported, [entitlementId]: designId } },
    );
  }

  #welcome({ id, name, replaced }: ImportedDesign): void {
    if (replaced) this.#designs.replaced(id);
    const text = `Imported “${name}” — it’s in your designs, ready to edit on this computer.`;
    this.#tell({ text, isBad: false, designId: id });
  }

  #choose({ existingName }: PurchaseCollision): Promise<PurchaseDecision> {
    const answers = ['cancel', 'update', 'copy'] as const;
    return new Promise((resolve) => {
      this.#dialogs.show({
        type: 'question',
        title: 'Import',
        message: `“${existingName}” is already in your library`,
        detail:
          'Updating replaces it with the version Quorrin has now. Changes you made to it in Vantelle are overwritten.',
        buttons: ['Cancel', 'Update existing', 'Import as copy'],
        defaultId: 2,
        cancelId: 0,
        done: (button) => resolve(answers[button] ?? 'cancel'),
      });
    });
  }

  async #read(): Promise<void> {
    const [status, list] = await Promise.all([this.#shop?.status?.(), this.#shop?.purchases?.()]);
    this.#status.set(!status || refused(status) ? null : status);
    this.#take(list);
  }

  async #fetch(ask?: () => Promise<PurchaseList | Refusal>): Promise<void> {
    this.#refreshing.set(true);
    const answer = await ask?.().catch(failed);
    this.#refreshing.set(false);
    this.#take(answer);
    if (refused(answer)) this.#complain(answer);
  }

  /** A list may come with the reason why it is an old one. */
  #take(answer?: PurchaseList | Refusal): void {
    if (!answer || !('items' in answer)) return;
    this.#list.set(answer);
    const { connected, account } = answer;
    this.#status.update((status) => status && { ...status, connected, account });
  }

  #complain(refusal?: { error: { message?: string } }): void {
    const text =
      refusal?.error.message ?? 'Quorrin gave no answer that Vantelle understands. Try again later.';
    this.#tell({ text, isBad: true });
  }

  /** Who has gone elsewhere reads it in the window's own line. */
  #tell(news: PurchaseNews): void {
    this.#news.set(news);
    if (this.#window.view() !== 'purchases') this.#window.say(news.text, news.isBad ? 'error' : 'plain');
  }
}
