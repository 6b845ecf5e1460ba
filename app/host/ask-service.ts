/** How long a client waits, in milliseconds: for an answer to begin, for each further piece of it, and for all of it. */
export interface Patience {
  answer: number;
  piece: number;
  whole?: number;
}

/** What a service's client allows and how it fails. */
export interface ServiceRules {
  patience: Patience;
  headers?: Record<string, string>;
  /** Whether an address lies with the service: nothing else is ever asked. */
  isAllowed(address: string): boolean;
  /** How many redirects are followed, each to an allowed address only. What is sent with a question goes no further. */
  redirects: number;
  failures: {
    /** No answer, or one that stopped in the middle; the cause is a "TimeoutError" when it took too long. */
    offline(cause: unknown): Error;
    /** An address that doesn't lie with the service, or a redirect too many. */
    elsewhere(): Error;
    tooLarge(): Error;
  };
}

/** What an address is sent; nothing when it is only read. */
export interface Question {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  body?: string | Blob | FormData;
}

/** An answer whose status and headers have come. */
export interface Answer {
  status: number;
  type: string;
  headers: Headers;
  /** Reads the body; fails as soon as it is larger than allowed. */
  body(most: number): Promise<Buffer>;
  /** Ends an answer that nobody wants to read. */
  drop(): void;
}

const tooLong = (): DOMException => new DOMException('The answer took too long.', 'TimeoutError');

/** Asks an outside service once: the way for every client of one. */
export async function askService(
  address: string,
  rules: ServiceRules,
  question: Question = {},
): Promise<Answer> {
  const { patience, failures } = rules;
  const stop = new AbortController();
  const limits = patience.whole ? [stop.signal, AbortSignal.timeout(patience.whole)] : [stop.signal];
  const within = async <T>(time: number, work: Promise<T>): Promise<T> => {
    const timer = setTimeout(() => stop.abort(tooLong()), time);
    return work.finally(() => clearTimeout(timer));
  };
  const sent = { ...question, signal: AbortSignal.any(limits) };
  const response = await within(patience.answer, follow(address, rules, sent));
  const body = async (most: number): Promise<Buffer> => {
    const pieces = response.body?.getReader();
    const parts: Uint8Array[] = [];
    let size = 0;
    while (pieces) {
      const { done, value } = await orOffline(rules, within(patience.piece, pieces.read()));
      if (done) break;
      size += value.length;
      if (size > most) {
        stop.abort();
        throw failures.tooLarge();
      }
      parts.push(value);
    }
    return Buffer.concat(parts);
  };
  const { status, headers } = response;
  const type = (headers.get('content-type') ?? '').toLowerCase();
  return { status, headers, type, body, drop: () => stop.abort() };
}

const orOffline = <T>({ failures }: ServiceRules, work: Promise<T>): Promise<T> =>
  work.catch((cause: unknown) => {
    throw failures.offline(cause);
  });

/** Follows redirects by hand: each could lead away from the service. */
async function follow(address: string, rules: ServiceRules, sent: RequestInit): Promise<Response> {
  const { headers, redirects, isAllowed, failures } = rules;
  let at = address;
  for (let left = (sent.method ?? 'GET') === 'GET' ? redirects : 0; left >= 0; left--) {
    if (!isAllowed(at)) throw failures.elsewhere();
    const response = await orOffline(rules, fetch(at, { ...sent, headers, redirect: 'manual' }));
    const next = response.status >= 300 && response.status < 400 && response.headers.get('location');
    if (!next) return response;
    await response.body?.cancel();
    at = URL.parse(next, at)?.href ?? '';
  }
  throw failures.elsewhere();
}
