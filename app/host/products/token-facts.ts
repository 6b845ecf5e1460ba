import { isRecord, list, record } from '@vantelle/design-format/records';
import { jsonOrNull } from '../json-or-null.ts';
import { ConnectionError } from './product-error.ts';

const SCOPE = /^[a-z_]+\.[a-z_]+$/;

/** What a token says of itself: fit to be shown, and to refuse an expired one, but no proof of anything. */
export function tokenFacts(token: string): { expiresAt?: string; scopes?: string[] } {
  const parts = token.split('.');
  const claims = jsonOrNull(parts.length === 3 ? Buffer.from(parts[1]!, 'base64url').toString() : '');
  if (!isRecord(claims)) return {};
  const { exp, scope, scopes } = record(claims);
  const expiry = new Date(typeof exp === 'number' ? exp * 1000 : Number.NaN);
  const named = typeof scope === 'string' ? scope.split(/\s+/) : null;
  const carried = Array.isArray(scopes) ? list(scopes) : named;
  return {
    ...(!Number.isNaN(expiry.getTime()) && { expiresAt: expiry.toISOString() }),
    ...(carried && {
      scopes: carried
        .filter((name): name is string => typeof name === 'string' && SCOPE.test(name))
        .slice(0, 20),
    }),
  };
}

/** How a print partner's tokens look, and what to tell somebody who has pasted another text or an old one. */
export interface TokenRules {
  form: RegExp;
  missing: string;
  renew: string;
}

/** The token in what somebody pasted; fails for a text that is none, and for one that has expired. */
export function tokenIn(pasted: string, { form, missing, renew }: TokenRules): string {
  const token = pasted.trim();
  if (!form.test(token)) throw new ConnectionError('NO_TOKEN', missing);
  const { expiresAt } = tokenFacts(token);
  if (expiresAt && Date.parse(expiresAt) <= Date.now())
    throw new ConnectionError('TOKEN_EXPIRED', `This token expired on ${expiresAt.slice(0, 10)}. ${renew}`);
  return token;
}
