import { createHash } from 'node:crypto';
import { newId } from './access.ts';
import { PeerRefusal } from './refusal.ts';
import type { PeerShares } from './shares.ts';

const TOKEN_SECONDS = 3600;

/** Who signs in with the same credentials is the same owner. */
export class PeerOwners {
  readonly #byToken = new Map<string, string>();
  readonly #shares: PeerShares;

  constructor(shares: PeerShares) {
    this.#shares = shares;
  }

  /** Answers an owner's call; all but the first one need the token. */
  call(route: string, sent: object, token: unknown): object {
    if (route === 'owner') return this.#signIn(sent);
    const owner = this.#byToken.get(String(token));
    if (!owner) throw new PeerRefusal('auth', 'Sign in again.', {}, 401);
    const { routes } = this.#shares;
    if (!Object.hasOwn(routes, route)) throw new PeerRefusal('route', 'There is no such route.', {}, 404);
    return routes[route]!(sent, owner);
  }

  /** All tokens have run out. */
  forget(): void {
    this.#byToken.clear();
  }

  #signIn(credentials: object): object {
    const token = newId(24);
    this.#byToken.set(token, createHash('sha256').update(JSON.stringify(credentials)).digest('hex'));
    return { token, expiresAt: Math.floor(Date.now() / 1000) + TOKEN_SECONDS };
  }
}
