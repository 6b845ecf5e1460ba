import { record } from '@vantelle/design-format';
import { EtsyError, type EtsyErrorCode, type EtsyErrorFacts } from './errors.ts';

/** An answer in Etsy's own words. */
export interface HttpAnswer {
  status?: unknown;
  headers?: unknown;
  body?: unknown;
}

const BY_STATUS: Readonly<Record<number, EtsyErrorCode>> = {
  401: 'AUTH_EXPIRED',
  403: 'PERMISSION_REQUIRED',
  409: 'LISTING_CONFLICT',
  413: 'FILE_TOO_LARGE',
  429: 'RATE_LIMITED',
};

function refusedFields(body: string): [EtsyErrorCode, field?: string] {
  if (body.includes('tag')) return ['INVALID_TAG', 'tags'];
  if (body.includes('taxonomy')) return ['INVALID_TAXONOMY', 'taxonomyId'];
  if (body.includes('file') && /size|large/.test(body)) return ['FILE_TOO_LARGE'];
  return [body.includes('file') && body.includes('type') ? 'UNSUPPORTED_FILE' : 'INVALID_LISTING'];
}

function codeOf(status: number, body: string): [EtsyErrorCode, field?: string] {
  const known = BY_STATUS[status];
  if (known) return [known];
  if (status === 404) return [body.includes('shop') ? 'SHOP_NOT_FOUND' : 'LISTING_NOT_FOUND'];
  if (status === 400) return refusedFields(body);
  return [status >= 500 ? 'ETSY_UNAVAILABLE' : 'UNKNOWN'];
}

/** The wait that an answer asks for, in seconds; 1 when it names none. */
function waitIn(headers: unknown): number {
  const named = Object.entries(record(headers)).find(([name]) => name.toLowerCase() === 'retry-after');
  const seconds = Number(named?.[1] ?? Number.NaN);
  return Number.isFinite(seconds) && seconds >= 0 ? seconds : 1;
}

/** The error that an answer of Etsy stands for. */
export function fromHttp(answer?: HttpAnswer | null): EtsyError {
  const status = Number(answer?.status) || 0;
  const body = typeof answer?.body === 'string' ? answer.body : JSON.stringify(answer?.body ?? '');
  const [code, field] = codeOf(status, body.toLowerCase());
  const facts: EtsyErrorFacts = { detail: `HTTP ${status}: ${body.slice(0, 500)}`, status, field };
  return new EtsyError(code, status === 429 ? { ...facts, retryAfter: waitIn(answer?.headers) } : facts);
}
