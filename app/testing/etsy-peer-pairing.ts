import { randomBytes } from 'node:crypto';
import type { UnknownRecord } from '@vantelle/design-format';
import type { MockEtsyService } from '../host/etsy/mock-service.ts';
import { snakeCase } from './etsy-peer-routes.ts';

export const OWNER_KEY = 'the-key-of-the-owner';

/** Fails as the relay refuses, with its own code. */
export const refuse = (code: string): never => {
  throw Object.assign(new Error(code), { code });
};

interface Attempt {
  token: string;
  /** Given again to whoever has not received it. */
  answer?: UnknownRecord;
}

/** How shops are connected to the relay and leave it. */
export class PeerPairing {
  /** Who may connect a shop, as the relay tells it. */
  told: UnknownRecord = { enabled: true, mode: 'public' };
  /** What the seller does on Etsy's page. */
  consent: 'pending' | 'connected' | 'denied' = 'connected';
  /** Of the connected shop: without it the relay knows none. */
  credential: string | null = null;
  readonly #etsy: MockEtsyService;
  readonly #attempts = new Map<string, Attempt>();

  constructor(etsy: MockEtsyService) {
    this.#etsy = etsy;
  }

  async start(ownerKey: unknown): Promise<UnknownRecord> {
    if (this.told.mode !== 'public' && ownerKey !== OWNER_KEY) refuse('SERVICE_UNAVAILABLE');
    const { pending } = await this.#etsy.connect();
    const token = `poll_${randomBytes(8).toString('hex')}`;
    this.#attempts.set(pending, { token });
    const authorize_url = `https://www.etsy.com/oauth/connect?state=${pending}`;
    return { attempt_id: pending, poll_token: token, authorize_url, expires_in: 600, poll_interval: 1 };
  }

  async complete(pending: string, token: string): Promise<UnknownRecord> {
    const attempt = this.#attempts.get(pending);
    if (!attempt) return refuse('PAIRING_NOT_FOUND');
    if (attempt.token !== token) refuse('UNAUTHORIZED');
    if (this.consent !== 'connected') return { status: this.consent };
    if (!attempt.answer) {
      await this.#etsy.completeConnect(pending);
      this.credential = `vant_${randomBytes(32).toString('base64url')}`;
      attempt.answer = { ...this.connection(), status: 'connected', credential: this.credential };
    }
    return attempt.answer;
  }

  connection = (): UnknownRecord => ({ ...snakeCase(this.#etsy.state.connections[0]!), status: 'active' });

  async leave(): Promise<UnknownRecord> {
    await this.#etsy.disconnect(this.#etsy.state.connections[0]!.connectionId);
    this.credential = null;
    return { etsy_access_note: 'Etsy lists the application until you remove it there.' };
  }
}
