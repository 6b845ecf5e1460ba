/** Why the web shop didn't do something; the message is a sentence for the person. */
export class ShopError extends Error {
  override readonly name = 'ShopError';
  readonly code: string;
  /** The status with which the shop itself has refused; 0 when it gave no answer. */
  readonly status: number;

  constructor(code: string, message: string, status = 0) {
    super(message);
    this.code = code;
    this.status = status;
  }

  /** Whether the shop will say the same again: it isn't busy, and nothing was lost on the way. */
  get isFinal(): boolean {
    return this.status !== 0 && this.status !== 429 && this.status < 500;
  }

  /** What may leave the host. */
  toJSON(): { code: string; message: string } {
    const { code, message } = this;
    return { code, message };
  }
}

export const noShop = (): ShopError =>
  new ShopError(
    'no_shop',
    'This copy isn’t connected to a web shop. A design that you have as a file can be imported.',
  );

export const offline = (): ShopError =>
  new ShopError(
    'offline',
    'Quorrin can’t be reached right now. Check your internet connection and try again.',
  );

export const expired = (): ShopError =>
  new ShopError('connection_expired', 'Your Quorrin connection expired. Connect again.');
