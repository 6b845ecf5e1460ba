import { isRecord, numeric, record, text, type UnknownRecord } from '@vantelle/design-format';
import { jsonOrNull } from '../json-or-null.ts';
import type { SecretPlace } from '../sealed-file.ts';
import { ShopError } from './shop-error.ts';

/** The customer's connection to the web shop. Only the host ever sees its tokens. */
export interface Connection {
  account: { id: string; name: string };
  access: string;
  /** Milliseconds since 1970. */
  accessExpiresAt: number;
  /** Buys one new access token, with the one that takes its place. */
  refresh: string;
}

const NAMELESS = 'Quorrin customer';
const USUAL_LIFE = 3600;
const SHORTEST_LIFE = 60;

/** The stored connection; null when there is none, or when it can't be read here. */
export function connectionIn(place: SecretPlace): Connection | null {
  const kept = jsonOrNull(place.get() ?? '');
  if (!isRecord(kept) || !text(kept.refresh)) return null;
  const { id, name } = record(kept.account);
  return {
    account: { id: text(id), name: text(name) || NAMELESS },
    access: text(kept.access),
    accessExpiresAt: numeric(kept.accessExpiresAt) ?? 0,
    refresh: text(kept.refresh),
  };
}

/** The connection that the shop has granted, or granted anew. */
export function grantedConnection(told: UnknownRecord, before?: Connection): Connection {
  const access = text(told.access_token);
  const refresh = text(told.refresh_token) || before?.refresh;
  if (!access || !refresh)
    throw new ShopError('unavailable', 'Quorrin answered unexpectedly. Try again later.');
  const { id, name } = record(told.account);
  const life = Math.max(SHORTEST_LIFE, numeric(told.expires_in) || USUAL_LIFE);
  return {
    account: {
      id: typeof id === 'number' ? String(id) : text(id) || (before?.account.id ?? ''),
      name: text(name).slice(0, 60) || before?.account.name || NAMELESS,
    },
    access,
    accessExpiresAt: Date.now() + life * 1000,
    refresh,
  };
}
