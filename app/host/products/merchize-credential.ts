import { record } from '@vantelle/design-format/records';
import { timeNow } from '@vantelle/design-format/record-fields';
import type { MerchizeFacts } from '@vantelle/host-bridge';
import { jsonOrNull } from '../json-or-null.ts';
import type { SecretPlace } from '../sealed-file.ts';
import { tokenFacts } from './token-facts.ts';

const DOMAINS = ['merchize.store', 'merchize.com'];
export const MERCHIZE_TOKEN = /^[A-Za-z0-9._~+/=-]{16,4000}$/;

/** The address of a Merchize store in its plain form; null for any other address. */
export function storeAddress(typed: string): string | null {
  const url = URL.parse(typed.trim());
  if (url?.protocol !== 'https:' || url.username || url.password) return null;
  const isStore = DOMAINS.some((domain) => url.hostname === domain || url.hostname.endsWith(`.${domain}`));
  return isStore ? `https://${url.hostname}${url.pathname.replace(/\/+$/, '')}` : null;
}

interface Credential {
  baseUrl: string;
  token: string;
  savedAt: string;
}

/** The seller's access to Merchize, kept for when products can be made there. Nothing is asked of Merchize yet. */
export class MerchizeCredential {
  readonly place: SecretPlace;

  constructor(place: SecretPlace) {
    this.place = place;
  }

  /** What a window may know of it. */
  facts(): MerchizeFacts | null {
    const { baseUrl, token, savedAt } = record(jsonOrNull(this.place.get() ?? ''));
    const address = typeof baseUrl === 'string' ? storeAddress(baseUrl) : null;
    if (!address || typeof token !== 'string' || !MERCHIZE_TOKEN.test(token)) return null;
    const { expiresAt } = tokenFacts(token);
    return { savedAt: String(savedAt), host: new URL(address).hostname, ...(expiresAt && { expiresAt }) };
  }

  set(baseUrl: string, token: string): void {
    const credential: Credential = { baseUrl, token, savedAt: timeNow() };
    this.place.set(JSON.stringify(credential));
  }

  delete(): void {
    this.place.delete();
  }
}
