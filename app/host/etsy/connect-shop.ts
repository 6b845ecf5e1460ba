import { setTimeout as sleep } from 'node:timers/promises';
import type { EtsyConnection } from '@vantelle/host-bridge';
import { EtsyError, isRetryable } from './errors.ts';
import type { EtsyService, PairingAnswer } from './service.ts';

/** How long the seller has, and the least time between two questions whether it is done, in seconds. */
const PATIENCE = 600;
const LEAST_WAIT = 2;

const ETSY = /^https:\/\/(?:www\.)?etsy\.com(?:[/?#]|$)/;

interface Connecting {
  service: EtsyService;
  /** Opens a page in the seller's browser. */
  openPage(address: string): Promise<void>;
  wait?(milliseconds: number): Promise<unknown>;
}

/** Why an attempt has ended without a shop. */
function ended(status: string): EtsyError {
  if (status !== 'denied') return new EtsyError('PAIRING_NOT_FOUND');
  return new EtsyError('NOT_CONNECTED', { says: 'Etsy access was not allowed, so nothing was connected.' });
}

/** Whether the seller has allowed it by now. A line that fails for a moment ends nothing. */
const ask = (service: EtsyService, pending: string): Promise<PairingAnswer> =>
  service.completeConnect(pending).catch((failure: unknown) => {
    if (isRetryable(failure)) return { done: false };
    throw failure;
  });

/** Connects a shop: the seller signs in and allows it on Etsy's page in the browser, never in a window of ours. */
export async function connectShop({ service, openPage, wait = sleep }: Connecting): Promise<EtsyConnection> {
  const { authorizeUrl, pending, pollInterval } = await service.connect();
  if (authorizeUrl !== null) {
    if (!ETSY.test(authorizeUrl))
      throw new EtsyError('UNKNOWN', { detail: 'the page to allow it is not Etsy’s' });
    await openPage(authorizeUrl);
  }
  const pause = Math.max(LEAST_WAIT, pollInterval || 3);
  for (let left = Math.ceil(PATIENCE / pause); left > 0; left--) {
    const answer = await ask(service, pending);
    if (answer.done) return answer.connection;
    if (answer.final) throw ended(answer.status);
    await wait(pause * 1000);
  }
  const says = 'The shop was not allowed on Etsy within 10 minutes. Start connecting again.';
  throw new EtsyError('NETWORK', { says });
}
