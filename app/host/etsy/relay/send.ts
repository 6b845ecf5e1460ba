import { askService, type Answer, type Question } from '../../ask-service.ts';
import type { SecretPlace } from '../../sealed-file.ts';
import { EtsyError } from '../errors.ts';
import { noAnswer } from './failures.ts';

export interface RelayOptions {
  /** Without a slash at its end. */
  baseUrl: string;
  /** Where the credential of the connected shop is kept. */
  credential: SecretPlace;
  /** Opens a relay that only its owner may use. */
  ownerKey?: string | null;
  version: string;
  /** The most milliseconds for any request. */
  timeoutMs?: number;
}

export type Method = 'GET' | 'POST';

export interface Request extends Question {
  method: Method;
  /** As "images" or "connect/start". */
  route: string;
  query?: Record<string, string | number>;
  headers?: Record<string, string>;
  /** The most milliseconds for all of it. */
  time: number;
}

/** Sends one request to the relay, and nowhere else: a redirect counts as no answer. */
export function send({ baseUrl, version }: RelayOptions, request: Request): Promise<Answer> {
  const { method, route, query, headers, time, body } = request;
  const asked = { at: `${method} ${route}`, isUpload: body instanceof FormData };
  const pairs = Object.entries(query ?? {}).map(([name, value]) => [name, String(value)]);
  const address = `${baseUrl}/api/etsy/${route}/${pairs.length ? `?${new URLSearchParams(pairs)}` : ''}`;
  const rules = {
    patience: { answer: time, piece: time, whole: time },
    headers: { 'user-agent': `Vantelle-desktop/${version || 0}`, ...headers },
    isAllowed: (at: string) => at.startsWith(`${baseUrl}/`),
    redirects: 0,
    failures: {
      offline: (cause: unknown) => noAnswer(asked, cause),
      elsewhere: () => new EtsyError('NETWORK', { detail: `${asked.at}: redirect` }),
      tooLarge: () => new EtsyError('UNKNOWN', { detail: `${asked.at}: too large` }),
    },
  };
  return askService(address, rules, { method, body });
}
