import { numeric, record, text } from '@vantelle/design-format';
import { CODE_MAP, EtsyError, type EtsyErrorCode } from '../errors.ts';

/** A request as its failures name it. */
export interface Asked {
  /** The method and the route. */
  at: string;
  isUpload: boolean;
}

/** The short name of what has kept an answer from coming. */
function kindOf(cause: unknown): string {
  if (!(cause instanceof Error)) return 'error';
  return text(record(cause.cause).code) || cause.name;
}

/** No answer came, or only a part of it. */
export function noAnswer({ at, isUpload }: Asked, cause: unknown): EtsyError {
  const isLate = cause instanceof Error && cause.name === 'TimeoutError';
  const code = isUpload && isLate ? 'UPLOAD_TIMEOUT' : 'NETWORK';
  return new EtsyError(code, { detail: `${at}: ${kindOf(cause)}` });
}

function blockedCode(status: number, isUpload: boolean): EtsyErrorCode {
  if (status === 413) return 'FILE_TOO_LARGE';
  if (status >= 500) return 'ETSY_UNAVAILABLE';
  if (status < 400) return 'UNKNOWN';
  return isUpload ? 'UPLOAD_BLOCKED' : 'REQUEST_BLOCKED';
}

/** The relay answers in JSON only: anything else comes from a server on the way there, whose page tells us nothing. */
export function notFromRelay({ at, isUpload }: Asked, status: number, headers: Headers): EtsyError {
  const server = (headers.get('server') ?? '').toLowerCase();
  const isEdge = `${server} ${headers.get('x-cache') ?? ''}`.toLowerCase().includes('cloudfront');
  const origin = isEdge ? 'cloudfront' : server || 'unknown';
  const detail = `${at}: HTTP ${status} not JSON, from ${origin}`;
  return new EtsyError(blockedCode(status, isUpload), { detail, status });
}

/** What the relay itself has refused, by the code that it gives. */
export function refusedByRelay({ at }: Asked, status: number, error: unknown): EtsyError {
  const { code, retry_after } = record(error);
  const named = text(code) || (status >= 500 ? 'ETSY_UNAVAILABLE' : 'UNKNOWN');
  const known = Object.hasOwn(CODE_MAP, named) ? CODE_MAP[named]! : named;
  const detail = `${at}: HTTP ${status} ${named.slice(0, 60)}`;
  return new EtsyError(known, { detail, status, retryAfter: numeric(retry_after) ?? undefined });
}
