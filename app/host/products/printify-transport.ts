import { isRecord, record } from '@vantelle/design-format/records';
import { PRINTIFY_BASE } from '@vantelle/host-bridge';
import { askService } from '../ask-service.ts';
import { ProductError, type ProductErrorCode } from './product-error.ts';
import { jsonOrNull } from '../json-or-null.ts';

const MOST_BYTES = 64 * 1024 * 1024;
const PATH = /^\/v[12]\/[A-Za-z0-9_./-]+$/;
const LOCAL = /^http:\/\/127\.0\.0\.1(?::\d+)?$/;

interface TransportOptions {
  /** Asked for each request, so that a token counts from the moment in which it is saved. */
  token(): string | null;
  version: string;
  /** Only tests name one, on this computer: the token travels there. */
  base?: string;
  /** Milliseconds for a whole request. */
  patience?: number;
}

interface RequestOptions {
  query?: Record<string, string>;
  /** A token to try in place of the kept one. */
  token?: string;
}

/** The only way to Printify. It reads: there is no request that could change anything there. */
export class PrintifyTransport {
  readonly #options: TransportOptions;
  readonly #base: string;

  constructor(options: TransportOptions) {
    this.#options = options;
    this.#base = (options.base ?? PRINTIFY_BASE).replace(/\/+$/, '');
    if (!this.#base.startsWith('https://') && !LOCAL.test(this.#base))
      throw new Error('Printify must be reached over HTTPS');
  }

  /** What Printify answers for a path; its errors name the path and status, never a token or a part of the answer. */
  async get(
    path: string,
    { query, token = this.#options.token() ?? '' }: RequestOptions = {},
  ): Promise<unknown> {
    if (!PATH.test(path) || path.includes('..')) throw new ProductError('UNKNOWN', { detail: 'bad path' });
    if (!token) throw new ProductError('NOT_CONNECTED');
    const fail = (code: ProductErrorCode, what: string): ProductError =>
      new ProductError(code, { detail: `GET ${path}: ${what}` });
    const { patience = 30_000, version } = this.#options;
    const { status, body } = await askService(
      `${this.#base}${path}${query ? `?${new URLSearchParams(query)}` : ''}`,
      {
        patience: { answer: patience, piece: patience, whole: patience },
        headers: {
          authorization: `Bearer ${token}`,
          'user-agent': `Vantelle-desktop/${version}`,
          accept: `${path.startsWith('/v2/') ? 'application/vnd.api+json, ' : ''}application/json`,
        },
        isAllowed: (address) => address.startsWith(`${this.#base}/`),
        redirects: 0,
        failures: {
          offline: (cause) => fail('NETWORK', cause instanceof Error ? cause.name : 'error'),
          elsewhere: () => fail('NETWORK', 'redirect'),
          tooLarge: () => fail('PROVIDER_ERROR', 'too large'),
        },
      },
    );
    const data = jsonOrNull((await body(MOST_BYTES)).toString());
    if (status >= 200 && status < 300 && data !== null) return data;
    throw fail(codeOf(status), `HTTP ${status}${ownCode(data)}`);
  }
}

function codeOf(status: number): ProductErrorCode {
  if (status === 401 || status === 403) return 'NOT_CONNECTED';
  if (status === 404) return 'PRODUCT_NOT_FOUND';
  if (status === 429) return 'RATE_LIMITED';
  return status >= 500 ? 'PROVIDER_ERROR' : 'PROVIDER_REJECTED';
}

/** Printify's number for an error, as its answer has it. */
function ownCode(data: unknown): string {
  if (!isRecord(data)) return data === null ? ' (not JSON)' : '';
  const code = data.code ?? record(data.errors).code;
  return typeof code === 'number' ? ` code ${code}` : '';
}
