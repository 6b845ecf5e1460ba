import type { UnknownRecord } from '@vantelle/design-format';
import type { QuorrinConnection, QuorrinStatus } from '@vantelle/host-bridge';
import { KEY_STORE_HELP } from '@vantelle/host-bridge/key-store';
import { keepingTrouble, type SecretPlace } from '../sealed-file.ts';
import { connectionIn, grantedConnection, type Connection } from './connection.ts';
import { expired, ShopError } from './shop-error.ts';
import { signIn, TOKEN } from './sign-in.ts';
import { askShop, hasShop } from './web-shop.ts';

/** An access token never runs out in the middle of a request. */
const MARGIN = 60_000;
/** How long signing out waits for the shop. */
const GOODBYE = 5000;

/** The customer's account on the web shop. */
export class ShopAccount {
  readonly #place: SecretPlace;
  readonly #openBrowser: (address: string) => Promise<void>;
  /** Hears when a sign-in begins to wait for the customer, and when it has ended. */
  onSigningIn = (): void => {};
  #signingIn: AbortController | null = null;
  #signInAddress: string | null = null;
  #renewing: Promise<string> | null = null;

  constructor(place: SecretPlace, openBrowser: (address: string) => Promise<void>) {
    this.#place = place;
    this.#openBrowser = openBrowser;
  }

  status(): QuorrinStatus {
    const connection = connectionIn(this.#place);
    return {
      hasShop: hasShop(),
      connected: connection !== null,
      account: connection && { ...connection.account, id: connection.account.id || null },
      connecting: this.#signingIn !== null,
      signInAddress: this.#signInAddress,
      // Who finds it locked is told to unlock it.
      canConnect: this.#place.available() || this.#place.locked(),
    };
  }

  /** Answers when the customer has finished in the browser. */
  async connect(): Promise<QuorrinConnection> {
    if (this.#signingIn) throw new ShopError('busy', BUSY);
    if (this.#place.locked()) throw new ShopError('no_storage', keepingTrouble(this.#place, 'connection')!);
    if (!this.#place.available()) throw new ShopError('no_storage', NO_STORAGE);
    this.#signingIn = new AbortController();
    try {
      const { signal: stop } = this.#signingIn;
      const keep = (told: UnknownRecord): void => void this.#keep(grantedConnection(told));
      await signIn({ sendOut: (address) => this.#sendOut(address), stop, keep });
      return { ok: true, account: { name: this.status().account?.name ?? '' } };
    } finally {
      this.#signingIn = null;
      this.#signInAddress = null;
      this.onSigningIn();
    }
  }

  /** Where no browser opens, the customer can take the address to one: the sign-in waits all the same. */
  async #sendOut(address: string): Promise<void> {
    this.#signInAddress = address;
    this.onSigningIn();
    await this.#openBrowser(address).catch(() => {});
  }

  cancelConnect(): void {
    this.#signingIn?.abort();
  }

  /** Asks the shop as the connected customer. */
  async ask(method: 'GET' | 'POST', pathname: string): Promise<UnknownRecord> {
    const bearer = await this.#token();
    try {
      return await askShop(method, pathname, { bearer });
    } catch (failure) {
      if (!isUnauthorized(failure)) throw failure;
    }
    const renewed = await this.#token(bearer);
    return askShop(method, pathname, { bearer: renewed }).catch((failure: unknown) => {
      if (isUnauthorized(failure) && connectionIn(this.#place)?.access === renewed) this.#place.delete();
      throw failure;
    });
  }

  /** Signs out here, whether the shop can be told or not. */
  async logout(): Promise<void> {
    if (connectionIn(this.#place)) {
      const told = this.ask('POST', '/api/vantelle/logout').catch(() => null);
      await Promise.race([told, new Promise((resolve) => setTimeout(resolve, GOODBYE))]);
    }
    this.#place.delete();
  }

  /** An access token other than the refused one. However many wait for a new one, the shop is asked once: it takes each renewal token once. */
  async #token(refused?: string): Promise<string> {
    const kept = connectionIn(this.#place);
    if (!kept) throw expired();
    if (kept.access !== refused && kept.accessExpiresAt - Date.now() > MARGIN) return kept.access;
    this.#renewing ??= this.#renew(kept).finally(() => (this.#renewing = null));
    return this.#renewing;
  }

  async #renew(before: Connection): Promise<string> {
    const { refresh } = before;
    const isCurrent = (): boolean => connectionIn(this.#place)?.refresh === refresh;
    try {
      const json = { grant_type: 'refresh_token', refresh_token: refresh };
      const told = await askShop('POST', TOKEN, { json });
      // The customer may have signed out meanwhile.
      if (isCurrent()) return this.#keep(grantedConnection(told, before));
    } catch (failure) {
      if (!(failure instanceof ShopError && failure.isFinal)) throw failure;
      if (isCurrent()) this.#place.delete();
    }
    throw expired();
  }

  #keep(connection: Connection): string {
    this.#place.set(JSON.stringify(connection));
    return connection.access;
  }
}

const isUnauthorized = (failure: unknown): boolean => failure instanceof ShopError && failure.status === 401;

const BUSY = 'Vantelle is already waiting for you to finish connecting in your browser.';
const NO_STORAGE = `This computer can’t store the connection securely, so Vantelle won’t connect to Quorrin here. ${KEY_STORE_HELP}`;
