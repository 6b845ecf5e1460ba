import { redact } from '../../base/redact.ts';

/** What goes wrong when selling on Etsy, each with its sentence for the seller. */
export const MESSAGES = {
  SERVICE_UNAVAILABLE:
    'Connecting an Etsy shop is not available yet. You can still save an Etsy package and upload it yourself.',
  SERVICE_UNREACHABLE: 'Etsy service is temporarily unavailable. Try again in a few minutes.',
  NOT_CONNECTED: 'Connect your Etsy shop first.',
  AUTH_EXPIRED: 'Etsy needs you to reconnect your shop. Your designs are not affected.',
  PERMISSION_REQUIRED: 'Your Etsy connection does not allow this. Reconnect your shop to grant it.',
  SHOP_NOT_FOUND: 'Etsy could not find the connected shop. It may have been closed or disconnected.',
  LISTING_NOT_FOUND: 'Etsy could not find that listing. It may have been deleted on Etsy’s web site.',
  INVALID_LISTING: 'Etsy did not accept the listing. Check the highlighted fields.',
  INVALID_TAG: 'Etsy did not accept one of the tags.',
  INVALID_TAXONOMY: 'Etsy did not accept the category. Choose another.',
  FILE_TOO_LARGE: 'One of your files exceeds Etsy’s allowed size.',
  TOO_MANY_FILES: 'Etsy allows at most five files on a listing.',
  UNSUPPORTED_FILE: 'Etsy does not accept one of these file types.',
  LISTING_CONFLICT:
    'The listing was changed on Etsy since you opened it. Review the latest version before saving.',
  FEE_NOT_CONFIRMED: 'Publishing needs your confirmation, because Etsy may charge a listing fee.',
  RATE_LIMITED: 'Etsy is temporarily limiting requests. We’ll retry.',
  OPERATION_IN_PROGRESS: 'That is still being sent to Etsy. Trying again in a moment.',
  PAIRING_NOT_FOUND: 'That connection attempt has finished or expired. Start connecting again.',
  LISTING_OWNED_ELSEWHERE:
    'This Etsy listing is kept in step by your print partner (or by you, by hand), not by Vantelle, so Vantelle will not change it. Make changes where it is managed.',
  RECONCILIATION_AMBIGUOUS:
    'Etsy may already have this, and more than one item there could be it. Check your drafts on Etsy, delete any duplicate, then try again — nothing new was created.',
  ETSY_UNAVAILABLE: 'Etsy is not responding right now. Nothing was lost — try again in a few minutes.',
  NETWORK: 'Vantelle could not reach the internet. Your designs are safe and still work offline.',
  UPLOAD_BLOCKED:
    'Vantelle’s server stopped this upload before it reached Etsy, so nothing was added to your listing. Try again later, or save an Etsy package and add the file on Etsy’s web site yourself.',
  UPLOAD_TIMEOUT:
    'The upload to Etsy took too long and was stopped. Check your connection and try again — Vantelle will not add the same file twice.',
  REQUEST_BLOCKED:
    'Vantelle’s server refused this request before it reached Etsy. Nothing was changed on Etsy. Try again later.',
  UNKNOWN: 'Something went wrong talking to Etsy. Nothing was published.',
} as const;

export type EtsyErrorCode = keyof typeof MESSAGES;

/** The relay's codes that stand for another of ours. */
export const CODE_MAP: Readonly<Record<string, EtsyErrorCode>> = {
  UNAUTHORIZED: 'NOT_CONNECTED',
  PAYLOAD_TOO_LARGE: 'FILE_TOO_LARGE',
  BAD_REQUEST: 'INVALID_LISTING',
  METHOD_NOT_ALLOWED: 'UNKNOWN',
};

export interface EtsyErrorFacts {
  /** For the log only. */
  detail?: unknown;
  /** Seconds that the far side wants us to wait. */
  retryAfter?: number;
  /** The draft's field that it is about. */
  field?: string;
  /** Of the answer that failed. */
  status?: number;
  /** A sentence that tells the seller more than the code's own. */
  says?: string;
}

/** What may leave the host. */
export interface ToldError {
  code: EtsyErrorCode;
  message: string;
  retryAfter?: number;
  field?: string;
}

/** A failure with its sentence for the seller. Details stay in the host and hold no credential. */
export class EtsyError extends Error {
  override readonly name = 'EtsyError';
  readonly code: EtsyErrorCode;
  readonly detail: string;
  readonly retryAfter?: number;
  readonly field?: string;
  readonly status?: number;

  /** A code from outside that we don't know counts as UNKNOWN. */
  constructor(code: string, { detail = '', retryAfter, field, status, says }: EtsyErrorFacts = {}) {
    const known = Object.hasOwn(MESSAGES, code) ? (code as EtsyErrorCode) : 'UNKNOWN';
    super(says ?? MESSAGES[known]);
    this.code = known;
    this.detail = redact(detail);
    if (retryAfter !== undefined) this.retryAfter = retryAfter;
    if (field) this.field = field;
    if (status) this.status = status;
  }

  toJSON(): ToldError {
    const { code, message, retryAfter, field } = this;
    return { code, message, ...(retryAfter !== undefined && { retryAfter }), ...(field && { field }) };
  }
}

const TEMPORARY: readonly unknown[] = [
  'RATE_LIMITED',
  'ETSY_UNAVAILABLE',
  'NETWORK',
  'OPERATION_IN_PROGRESS',
];

/** Whether the same request may succeed a little later. */
export const isRetryable = (failure: unknown): boolean =>
  TEMPORARY.includes((failure as { code?: unknown } | null)?.code);

/** How long to wait before the next attempt, in milliseconds: as long as was asked, else longer and longer. */
export function backoffMs(attempt: number, retryAfter?: number | null, random = Math.random): number {
  if (retryAfter !== undefined && retryAfter !== null) return Math.max(0, retryAfter * 1000);
  const most = Math.min(30_000, 500 * 2 ** (Math.max(1, attempt) - 1));
  return Math.floor(random() * most);
}
