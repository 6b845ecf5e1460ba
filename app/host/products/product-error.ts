/** What keeps a product from being made, sent or read, each with its sentence for the seller. */
export const MESSAGES = {
  PROVIDER_UNAVAILABLE:
    'Connecting to Printify arrives in a later version. You can plan products now; nothing is sent anywhere yet.',
  NOT_CONNECTED: 'Connect your Printify account first.',
  PRODUCT_NOT_FOUND: 'That product is no longer in the library.',
  DESIGN_MISSING: 'A design this product prints is no longer in the library.',
  NOT_READY: 'The product is not ready to send yet. Check the highlighted items.',
  ALREADY_CREATED: 'This product already exists at the provider.',
  OPERATION_IN_PROGRESS: 'That is still being sent. Trying again in a moment.',
  LOW_RESOLUTION:
    'The artwork is too small for this print area. Use a larger design — Vantelle does not enlarge artwork.',
  PROVIDER_REJECTED: 'The provider did not accept the product. Check the details and try again.',
  PROVIDER_ERROR: 'The provider is not responding right now. Nothing was lost — try again in a few minutes.',
  RATE_LIMITED: 'The provider is limiting requests. Try again in a minute.',
  PUBLISH_FAILED: 'Publishing did not finish. The product is safe at the provider; try publishing again.',
  NETWORK: 'Vantelle could not reach the internet. Your designs and products are safe.',
  UNKNOWN: 'Something went wrong. Nothing was published.',
} as const;

export type ProductErrorCode = keyof typeof MESSAGES;

interface ErrorFacts {
  /** For the log only: it never reaches a window, and never holds a token. */
  detail?: unknown;
  /** A sentence that tells the seller more than the code's own. */
  says?: string;
  /** The problems of the product, in words. */
  issues?: string[];
}

/** A refusal of the products or of their provider; the message is a sentence for the seller. */
export class ProductError extends Error {
  override readonly name = 'ProductError';
  readonly code: ProductErrorCode;
  readonly detail: string;
  readonly issues?: string[];

  constructor(code: ProductErrorCode, { detail = '', says, issues }: ErrorFacts = {}) {
    super(says ?? MESSAGES[code]);
    this.code = code;
    this.detail = String(detail).slice(0, 500);
    if (issues) this.issues = issues;
  }

  /** What may leave the host. */
  toJSON(): { code: ProductErrorCode; message: string } {
    return { code: this.code, message: this.message };
  }
}

const TEMPORARY: readonly unknown[] = ['OPERATION_IN_PROGRESS', 'PROVIDER_ERROR', 'RATE_LIMITED', 'NETWORK'];

/** Whether the same request may succeed a little later. */
export const isRetryable = (failure: unknown): boolean =>
  TEMPORARY.includes((failure as { code?: unknown } | null)?.code);

/** A refusal of somebody's access to a print partner; the message says what to paste instead. */
export class ConnectionError extends Error {
  override readonly name = 'ConnectionError';
  readonly code: 'NO_TOKEN' | 'TOKEN_EXPIRED' | 'TOKEN_REFUSED' | 'BAD_URL';

  constructor(code: ConnectionError['code'], message: string) {
    super(message);
    this.code = code;
  }
}
