import { numeric, text, type UnknownRecord } from '@vantelle/design-format';
import { keepingTrouble } from '../../sealed-file.ts';
import { EtsyError } from '../errors.ts';
import type { Pairing, PairingAnswer } from '../service.ts';
import { connectionIn } from './answers.ts';
import { isCredential } from './credential.ts';
import type { modeLook } from './mode.ts';
import type { RelayRequests } from './requests.ts';

/** How long an attempt lives when the relay doesn't say, and at most, in seconds. */
const USUAL_LIFE = 600;
const LONGEST_LIFE = 3600;

const EXPIRED = { done: false, final: true, status: 'expired' } as const;

/** Connects a shop: the seller allows it on Etsy's own page, and the relay then gives a credential for it. */
export class Pairings {
  readonly #relay: RelayRequests;
  readonly #look: ReturnType<typeof modeLook>;
  /** The token of each attempt that isn't over. */
  readonly #attempts = new Map<string, string>();

  constructor(relay: RelayRequests, look: ReturnType<typeof modeLook>) {
    this.#relay = relay;
    this.#look = look;
  }

  async begin(): Promise<Pairing> {
    const { credential } = this.#relay.options;
    const says = keepingTrouble(credential, 'connection');
    if (says)
      throw new EtsyError('UNKNOWN', { says, detail: 'connecting was refused: no protected storage' });
    const headers = await this.#permission();
    const told = await this.#relay.ask('POST', 'connect/start', { json: {}, headers });
    const pending = text(told.attempt_id);
    this.#attempts.set(pending, text(told.poll_token));
    const life = Math.min(numeric(told.expires_in) ?? USUAL_LIFE, LONGEST_LIFE);
    setTimeout(() => this.#attempts.delete(pending), life * 1000).unref();
    return {
      authorizeUrl: text(told.authorize_url),
      pending,
      pollInterval: numeric(told.poll_interval) ?? 3,
    };
  }

  /** What a request to connect has to carry now; fails when nobody may connect. The owner's key goes nowhere else. */
  async #permission(): Promise<Record<string, string>> {
    const { ownerKey } = this.#relay.options;
    const mode = await this.#look(true);
    if (mode === null) throw new EtsyError('SERVICE_UNREACHABLE');
    if (mode === 'public') return {};
    if (mode === 'off' || !ownerKey) throw new EtsyError('SERVICE_UNAVAILABLE');
    return { 'x-pellu-owner-key': ownerKey };
  }

  async complete(pending: string): Promise<PairingAnswer> {
    const token = this.#attempts.get(pending);
    if (!token) return EXPIRED;
    // The relay gives the credential now, so there must be a place for it: a locked key store is waited for.
    if (this.#relay.options.credential.locked()) return { done: false };
    try {
      const told = await this.#relay.ask(
        'POST',
        'connect/complete',
        { json: { attempt_id: pending } },
        token,
      );
      return await this.#settle(pending, told);
    } catch (failure) {
      if (!(failure instanceof EtsyError) || failure.code !== 'PAIRING_NOT_FOUND') throw failure;
      this.#attempts.delete(pending);
      return EXPIRED;
    }
  }

  async #settle(pending: string, told: UnknownRecord): Promise<PairingAnswer> {
    const status = text(told.status);
    if (status === 'pending') return { done: false };
    if (status === 'connected') {
      await this.#keep(text(told.credential));
      this.#attempts.delete(pending);
      return { done: true, connection: connectionIn(told) };
    }
    this.#attempts.delete(pending);
    return { done: false, final: true, status };
  }

  /** Keeps a new credential and uses it at once: the relay soon drops one that nobody seems to have received. */
  async #keep(credential: string): Promise<void> {
    if (!isCredential(credential)) throw new EtsyError('UNKNOWN', { detail: 'no credential came' });
    this.#relay.options.credential.set(credential);
    await this.#relay.asShop('GET', 'connection').catch(() => {});
  }
}
