import type { ListingBody } from '@vantelle/selling/listing/requests';
import type { EtsyConnection } from '@vantelle/host-bridge';
import { backoffMs, EtsyError, isRetryable } from './errors.ts';
import type { Journal, MadeSending, Sending } from './journal.ts';
import type { EtsyService } from './service.ts';

const ATTEMPTS = 3;
/** Whoever wants to be left alone for longer isn't waited for. */
const LONGEST_WAIT_S = 30;

export type Sleep = (milliseconds: number) => Promise<unknown>;
export const wait: Sleep = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Whether it helps to ask again, also after an answer that nobody could read. */
function helpsToRepeat(failure: unknown): boolean {
  if (!(failure instanceof EtsyError)) return false;
  return (isRetryable(failure) || failure.code === 'UNKNOWN') && (failure.retryAfter ?? 0) <= LONGEST_WAIT_S;
}

/** Repeats a request that does its work only once, however often it arrives. */
export async function repeatedly<Answer>(ask: () => Promise<Answer>, sleep: Sleep): Promise<Answer> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await ask();
    } catch (failure) {
      if (attempt === ATTEMPTS || !helpsToRepeat(failure)) throw failure;
      await sleep(backoffMs(attempt, (failure as EtsyError).retryAfter));
    }
  }
}

/** Etsy has read the listing and doesn't want it. */
const REFUSALS: readonly string[] = ['INVALID_LISTING', 'INVALID_TAG', 'INVALID_TAXONOMY'];

interface Outcome {
  sending: MadeSending;
  /** Whether an earlier attempt had made the listing. */
  wasFound: boolean;
}

const isMade = (sending: Sending): sending is MadeSending => sending.listingId !== null;

interface Wish {
  connection: EtsyConnection;
  designId: string;
  body: ListingBody;
  currency: string;
}

/** Makes drafts on Etsy. Whatever is repeated, lost or interrupted, a wish ends in one listing. */
export class DraftRunner {
  readonly #service: EtsyService;
  readonly #journal: Journal;
  readonly #sleep: Sleep;

  constructor(service: EtsyService, journal: Journal, sleep = wait) {
    this.#service = service;
    this.#journal = journal;
    this.#sleep = sleep;
  }

  /** The sending with its listing. */
  async make(wish: Wish): Promise<Outcome> {
    try {
      return await repeatedly(() => this.#attempt(wish), this.#sleep);
    } catch (failure) {
      const open = this.#journal.open(wish.designId, wish.connection.shopId);
      const sending = open && (await this.#lookedUp(wish, open));
      if (sending && isMade(sending)) return { sending, wasFound: true };
      throw failure;
    }
  }

  async #attempt(wish: Wish): Promise<Outcome> {
    const { connection, designId } = wish;
    const open = this.#journal.open(designId, connection.shopId);
    const known = open && (await this.#lookedUp(wish, open));
    if (known && isMade(known)) return { sending: known, wasFound: true };
    const fresh =
      known && known.state !== 'refused' ? known : this.#journal.start(designId, connection.shopId);
    return this.#send(wish, fresh);
  }

  async #send(wish: Wish, fresh: Sending): Promise<Outcome> {
    const { connection, designId } = wish;
    // While an earlier request may still arrive, only the same listing goes out, so that we know which one Etsy has.
    const isSure = fresh.state === 'new';
    const { body: listing, currency } = isSure ? wish : fresh;
    const sending = this.#journal.change(fresh, { state: 'sent', body: listing, currency });
    const { operationId } = sending;
    try {
      const request = { operationId, designId, listing };
      const { listingId, reconciled } = await this.#service.createDraft(connection.connectionId, request);
      return { sending: this.#journal.change(sending, { state: 'made', listingId }), wasFound: reconciled };
    } catch (failure) {
      if (isSure && failure instanceof EtsyError && REFUSALS.includes(failure.code))
        this.#journal.change(sending, { state: 'refused' });
      throw failure;
    }
  }

  /** What has become of a sending whose answer never came. */
  async #lookedUp({ connection }: Wish, sending: Sending): Promise<Sending> {
    if (sending.state !== 'sent') return sending;
    const { connectionId } = connection;
    const found = await this.#service.getOperation(connectionId, sending.operationId).catch(() => null);
    if (found?.state === 'succeeded' && found.listingId)
      return this.#journal.change(sending, { state: 'made', listingId: found.listingId });
    if (found?.state === 'failed') return this.#journal.change(sending, { state: 'refused' });
    return found?.state === 'unknown' ? this.#journal.change(sending, { state: 'new' }) : sending;
  }
}
