import type { StockErrorCode } from '@vantelle/host-bridge';

/** A refusal of the stock-photo service or of its client; the message is a sentence for the person. */
export class StockError extends Error {
  override readonly name = 'StockError';
  readonly code: StockErrorCode;

  constructor(code: StockErrorCode, message: string, options?: ErrorOptions) {
    super(message, options);
    this.code = code;
  }
}

export const serviceAnswered = (status: number): StockError =>
  new StockError('server', `Pixabay answered ${status}. Try again in a minute.`);

export const busy = (): StockError =>
  new StockError('busy', 'Pixabay is busy right now. Try again in a minute.');

export const isGood = (status: number): boolean => status >= 200 && status < 300;
export const isRefusedKey = (status: number): boolean => status === 400 || status === 401 || status === 403;
