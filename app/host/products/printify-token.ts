import { record } from '@vantelle/design-format/records';
import { timeNow } from '@vantelle/design-format/record-fields';
import { jsonOrNull } from '../json-or-null.ts';
import type { SecretPlace } from '../sealed-file.ts';
import { tokenFacts } from './token-facts.ts';

export const PRINTIFY_TOKEN = /^[A-Za-z0-9._~+/=-]{20,4000}$/;

interface Connection {
  token: string;
  connectedAt: string;
  expiresAt?: string;
  scopes?: string[];
}

/** The seller's Printify token. Only the transport reads it; everybody else gets facts about it. */
export class PrintifyToken {
  readonly place: SecretPlace;

  constructor(place: SecretPlace) {
    this.place = place;
  }

  token(): string | null {
    return this.#read()?.token ?? null;
  }

  facts(): Omit<Connection, 'token'> | null {
    const connection = this.#read();
    if (!connection) return null;
    const { token: _secret, ...facts } = connection;
    return facts;
  }

  /** Whether a token is saved that this copy of the application can't open. */
  unreadable(): boolean {
    return this.place.holds() && !this.#read();
  }

  set(token: string): void {
    const connection: Connection = { token, connectedAt: timeNow(), ...tokenFacts(token) };
    this.place.set(JSON.stringify(connection));
  }

  delete(): void {
    this.place.delete();
  }

  #read(): Connection | null {
    const { token, connectedAt } = record(jsonOrNull(this.place.get() ?? ''));
    if (typeof token !== 'string' || !PRINTIFY_TOKEN.test(token)) return null;
    return { token, connectedAt: String(connectedAt), ...tokenFacts(token) };
  }
}
