import { BlockList, isIP } from 'node:net';
import { StockError } from './stock-error.ts';

const SITE = 'pixabay.com';
const MOST_REDIRECTS = 5;

/** How long the client waits, in milliseconds: for an answer to begin, and for each further piece of it. */
export interface Patience {
  answer: number;
  piece: number;
}

export const PATIENCE: Patience = { answer: 12_000, piece: 30_000 };

const loopback = new BlockList();
loopback.addSubnet('127.0.0.0', 8);
loopback.addAddress('::1', 'ipv6');

const isLoopback = (host: string): boolean =>
  host === 'localhost' || (isIP(host) > 0 && loopback.check(host, isIP(host) === 6 ? 'ipv6' : 'ipv4'));

/** A server for tests. The person's own key travels in the address, so it goes unsealed to this computer only. */
function testServer(): URL | null {
  const url = URL.parse(process.env.PELLU_PIXABAY_BASE ?? '');
  const isSafe = url?.protocol === 'https:' || isLoopback(url?.hostname.replace(/^\[|\]$/g, '') ?? '');
  return isSafe ? url : null;
}

/** Where the service answers searches, without a slash at its end. */
export const serviceAddress = (): string => testServer()?.href.replace(/\/+$/, '') ?? `https://${SITE}`;

/** The page of a maker on the service. */
export const makerPage = (name: string, id: number): string =>
  `https://${SITE}/users/${encodeURIComponent(name || 'user')}-${id}/`;

/** Whether an address lies with the service: nothing else is ever downloaded, whatever a window sends. */
export function isOfService(address: string): boolean {
  const url = URL.parse(address);
  if (!url) return false;
  if (url.host === testServer()?.host) return true;
  return url.protocol === 'https:' && (url.hostname === SITE || url.hostname.endsWith(`.${SITE}`));
}

/** An answer whose status and headers have come. */
export interface Answer {
  status: number;
  type: string;
  /** Reads the body; fails as soon as it is larger than allowed. */
  body(most: number): Promise<Buffer>;
  /** Ends an answer that nobody wants to read. */
  drop(): void;
}

const OFFLINE = 'Pixabay could not be reached. Check the internet connection and try again.';

/** Asks the service once. No answer, or one that stops in the middle, fails as being offline. */
export async function ask(address: string, patience: Patience = PATIENCE): Promise<Answer> {
  const stop = new AbortController();
  const within = async <T>(time: number, work: Promise<T>): Promise<T> => {
    const timer = setTimeout(() => stop.abort(), time);
    return work
      .catch((cause: Error) => {
        throw cause instanceof StockError ? cause : new StockError('offline', OFFLINE, { cause });
      })
      .finally(() => clearTimeout(timer));
  };
  const response = await within(patience.answer, follow(address, stop.signal));
  const body = async (most: number): Promise<Buffer> => {
    const pieces = response.body?.getReader();
    const parts: Uint8Array[] = [];
    let size = 0;
    while (pieces) {
      const { done, value } = await within(patience.piece, pieces.read());
      if (done) break;
      size += value.length;
      if (size > most) {
        stop.abort();
        throw new StockError('size', 'That file is too large to add.');
      }
      parts.push(value);
    }
    return Buffer.concat(parts);
  };
  const type = (response.headers.get('content-type') ?? '').toLowerCase();
  return { status: response.status, type, body, drop: () => stop.abort() };
}

/** Follows redirects by hand: each could lead away from the service. */
async function follow(address: string, signal: AbortSignal): Promise<Response> {
  let at = address;
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    if (!isOfService(at)) throw new StockError('host', 'That file is not from Pixabay.');
    const response = await fetch(at, { signal, redirect: 'manual' });
    const next = response.status >= 300 && response.status < 400 && response.headers.get('location');
    if (!next) return response;
    await response.body?.cancel();
    at = URL.parse(next, at)?.href ?? '';
  }
  throw new StockError('host', 'That file is not from Pixabay.');
}
