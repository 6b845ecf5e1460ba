import { randomBytes } from 'node:crypto';
import { record, type UnknownRecord } from '@vantelle/design-format';
import { jsonOrNull } from '../../json-or-null.ts';
import { EtsyError } from '../errors.ts';
import { relayAddress } from '../service-config.ts';
import { credentialIn } from './credential.ts';
import { notFromRelay, refusedByRelay } from './failures.ts';
import { send, type Method, type RelayOptions } from './send.ts';

/** Enough for 30 MB over a slow line. */
const UPLOAD_TIME = 300_000;
const REQUEST_TIME = 60_000;
const MOST_BYTES = 32 * 1024 * 1024;

/** What goes along with a request. */
interface Sent {
  json?: unknown;
  /** A file with what is said of it. */
  form?: FormData;
  query?: Record<string, string | number>;
  headers?: Record<string, string>;
  /** The most milliseconds for it, where a window waits. */
  time?: number;
}

const requestId = (): string => `vx-${randomBytes(6).toString('hex')}`;

/** Everything that is asked of the relay. Each request is sent once: whoever asks knows what may be repeated. */
export class RelayRequests {
  readonly options: RelayOptions;

  constructor(options: RelayOptions) {
    if (relayAddress(options.baseUrl) !== options.baseUrl)
      throw new Error('The Etsy service must be reached over HTTPS.');
    this.options = options;
  }

  /** Asks on behalf of the connected shop. */
  async asShop(method: Method, route: string, sent?: Sent): Promise<UnknownRecord> {
    const credential = credentialIn(this.options.credential);
    if (!credential) throw new EtsyError('NOT_CONNECTED');
    return this.ask(method, route, sent, credential);
  }

  /** What the relay answers. Failures name the route and the status, never a credential or a part of the answer. */
  async ask(method: Method, route: string, sent: Sent = {}, bearer?: string): Promise<UnknownRecord> {
    const { json, form, query, headers: more, time = form ? UPLOAD_TIME : REQUEST_TIME } = sent;
    const { status, headers, body } = await send(this.options, {
      method,
      route,
      query,
      time: Math.min(time, this.options.timeoutMs ?? time),
      headers: {
        'x-request-id': requestId(),
        ...(bearer && { authorization: `Bearer ${bearer}` }),
        ...more,
        ...(json !== undefined && { 'content-type': 'application/json' }),
      },
      body: form ?? (json === undefined ? undefined : JSON.stringify(json)),
    });
    const told = jsonOrNull((await body(MOST_BYTES)).toString());
    const asked = { at: `${method} ${route}`, isUpload: form !== undefined };
    if (!told) throw notFromRelay(asked, status, headers);
    const { error } = record(told);
    if (status >= 200 && status < 300 && !error) return record(told);
    if (record(error).code === 'UNAUTHORIZED') this.#forget(bearer);
    throw refusedByRelay(asked, status, error);
  }

  /** Drops a credential that the relay no longer knows, unless another one has taken its place. */
  #forget(bearer?: string): void {
    const { credential } = this.options;
    if (bearer && credential.get() === bearer) credential.delete();
  }
}
