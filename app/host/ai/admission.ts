import { timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';

/** Why a request isn't taken, as it is answered. */
export interface Refusal {
  status: number;
  code: number;
  message: string;
  headers?: Record<string, string>;
}

/** The longest message. It may carry a picture in base64. */
export const MAX_BODY = 48 * 1024 * 1024;

export const TOO_LARGE: Refusal = {
  status: 413,
  code: -32000,
  message: 'Too large',
  headers: { Connection: 'close' },
};
/** So many messages may come at once; each is answered. */
export const MOST_MESSAGES = 100;
export const TOO_MANY: Refusal = {
  status: 400,
  code: -32600,
  message: `Too many messages at once: send up to ${MOST_MESSAGES} in a request`,
};
/** So many lists, records and values may a request be made of. Those of all tools together are some hundred. */
export const MOST_VALUES = 200_000;
export const TOO_DETAILED: Refusal = {
  status: 400,
  code: -32600,
  message: `Too many values in a request: send up to ${MOST_VALUES.toLocaleString('en')}`,
};
export const BUSY: Refusal = {
  status: 503,
  code: -32000,
  message: 'Vantelle is busy with other requests. Wait for their answers, then try again',
  headers: { 'Retry-After': '5' },
};
export const NO_JSON: Refusal = { status: 400, code: -32700, message: 'Parse error' };
/** It tells programs to introduce themselves anew. */
export const NO_SESSION: Refusal = { status: 404, code: -32001, message: 'Session not found' };
export const BROKEN: Refusal = { status: 500, code: -32603, message: 'Internal error' };

/** Compares in a time that tells nothing of how much was right. */
function isSecret(given: string, expected: string): boolean {
  const one = Buffer.from(given);
  const other = Buffer.from(expected);
  return one.length === other.length && timingSafeEqual(one, other);
}

/**
 * The refusal that a request meets before anything of it is read, or undefined. A web page fails here even if it knew the
 * key: browsers name the page that asks, and one that has given this computer a name of its own asks for that name.
 */
export function refusalFor(
  { headers, method, url = '' }: IncomingMessage,
  port: number,
  key: string,
): Refusal | undefined {
  const host = headers.host?.toLowerCase();
  if (host !== `127.0.0.1:${port}` && host !== `localhost:${port}`)
    return { status: 421, code: -32000, message: 'Wrong host' };
  if (headers.origin) return { status: 403, code: -32000, message: 'Browsers may not use this' };
  if (!isSecret(headers.authorization ?? '', `Bearer ${key}`)) {
    const message = 'Vantelle needs its AI connection key';
    return { status: 401, code: -32001, message, headers: { 'WWW-Authenticate': 'Bearer' } };
  }
  if (url.split('?')[0] !== '/mcp') return { status: 404, code: -32000, message: 'Not found' };
  if (method !== 'POST')
    return { status: 405, code: -32000, message: 'Method not allowed', headers: { Allow: 'POST' } };
  return undefined;
}
