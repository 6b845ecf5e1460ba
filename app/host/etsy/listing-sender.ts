import type { EtsyLink } from '@vantelle/design-format';
import { validateDraft } from '@vantelle/selling/listing/checks';
import type { DraftIssue } from '@vantelle/selling/listing/issues';
import { toCreateDraftListing } from '@vantelle/selling/listing/requests';
import type {
  CreatedDraft,
  Declined,
  DraftOptions,
  EtsyConnection,
  PublishedListing,
  SentListing,
} from '@vantelle/host-bridge';
import { connectionTo, connectionToChange } from './connection-for.ts';
import { currentListing, listingAsMade, type CurrentListing } from './current-listing.ts';
import { EtsyError } from './errors.ts';
import type { MadeSending } from './journal.ts';
import { partsOf } from './listing-parts.ts';
import { lookAtShop, lookAtShops, publishSurely } from './publishing.ts';
import { DraftRunner, wait, type Sleep } from './runner.ts';
import { sendParts, settled } from './send-parts.ts';
import { compared } from './sent-listing.ts';
import type { EtsyServices } from './services.ts';

type Creation = CreatedDraft | { alreadyLinked: EtsyLink } | { invalid: DraftIssue[] };

/** Who keeps a listing on Etsy in step, where a product says so. */
export type OwnerOf = (listingId: number) => { syncOwner: string } | null;

interface SenderOptions {
  ownerOf: OwnerOf;
  sleep?: Sleep;
}

interface Begun {
  sending: MadeSending;
  wasFound: boolean;
}

const NOT_KNOWN =
  'Etsy hasn’t said yet whether this listing is live. Wait a minute and try again, or look at it on Etsy.';

/** Takes listings to the seller's shop, and goes on where that was interrupted. */
export class ListingSender {
  readonly #services: EtsyServices;
  readonly #options: Required<SenderOptions>;
  readonly #runner: DraftRunner;
  readonly #creating = new Map<string, Promise<Creation>>();

  constructor(services: EtsyServices, { ownerOf, sleep = wait }: SenderOptions) {
    this.#services = services;
    this.#options = { ownerOf, sleep };
    this.#runner = new DraftRunner(services.service, services.journal, sleep);
  }

  /** Makes a design's draft on Etsy with all that belongs to it, or sends what the draft there lacks. */
  create(id: string, options: DraftOptions): Promise<Creation> {
    const { folder } = this.#services;
    const creating =
      this.#creating.get(id) ??
      folder.inTurn(id, () => this.#create(id, options)).finally(() => this.#creating.delete(id));
    this.#creating.set(id, creating);
    return creating;
  }

  async #create(id: string, options: DraftOptions): Promise<Creation> {
    const { service, links } = this.#services;
    const known = links.get(id);
    const sent = known && this.#sendingOf(id, known);
    // A further listing is wanted in the belief that the first isn't on sale: that has to be known.
    if (options.another && sent?.publishing && (await this.#isLiveByNow(sent)))
      return { alreadyLinked: known! };
    const [link, earlier] = options.another ? [null, null] : [known, sent];
    if (link && (!earlier || earlier.isPublished)) return { alreadyLinked: link };
    const connection = await (link
      ? connectionTo(service, link.shopId)
      : connectionToChange(service, options.connectionId));
    if (link && earlier && (await this.#isLiveByNow(earlier))) return { alreadyLinked: link };
    const listing = await currentListing(this.#services, id);
    if (earlier) return this.#complete(connection, listing, { sending: earlier, wasFound: false }, options);
    const shop = await service.getShop(connection.connectionId).catch(() => null);
    const { issues, canCreateDraft } = validateDraft(listing.draft, shop?.currency ?? undefined);
    if (!canCreateDraft) return { invalid: issues.filter(({ blocks }) => blocks === 'draft') };
    return this.#complete(connection, listing, await this.#begin(connection, listing), options);
  }

  /** The draft on Etsy with the listing's text, linked to its design. */
  async #begin(connection: EtsyConnection, { draft }: CurrentListing): Promise<Begun> {
    const { designId } = draft;
    // The design may no longer be linked to a listing that was being published.
    for (const earlier of this.#services.journal.earlierLive(designId, null))
      if (earlier.publishing && earlier.shopId === connection.shopId) await this.#isLiveByNow(earlier);
    const { currency } = draft;
    const wish = { connection, designId, body: toCreateDraftListing(draft), currency };
    const { sending, wasFound } = await this.#runner.make(wish);
    const { shopId, listingId } = sending;
    this.#services.links.set(designId, { shopId, listingId, linkedAt: new Date().toISOString() });
    return { sending: this.#services.journal.change(sending, { state: 'linked' }), wasFound };
  }

  async #complete(
    { connectionId }: EtsyConnection,
    listing: CurrentListing,
    { sending, wasFound }: Begun,
    { confirmedPersonalization }: DraftOptions,
  ): Promise<CreatedDraft> {
    const { service, folder, journal } = this.#services;
    const { listingId } = sending;
    this.#checkOwner(listingId);
    const parts = partsOf(listing, folder, sending);
    const isConfirmed = confirmedPersonalization === true;
    const { sleep } = this.#options;
    const target = { service, connectionId, listingId, isConfirmed, journal, sleep };
    const { sending: sent, ...told } = await sendParts(target, parts, sending);
    return { ...this.#compared(listing, parts, sent), wasFound, ...told };
  }

  /** Whether buyers see it; fails while nobody can know that. */
  async #isLiveByNow(sending: MadeSending): Promise<boolean> {
    await lookAtShop(this.#services, sending.shopId);
    const { isPublished, publishing } = this.#services.journal.ofLink(sending.designId, sending.listingId)!;
    if (publishing) throw new EtsyError('OPERATION_IN_PROGRESS', { says: NOT_KNOWN });
    return isPublished;
  }

  /** What Etsy has of a design's listing, as it was noted; null when nothing was sent from here. */
  sent(id: string): SentListing | null {
    const link = this.#services.links.get(id);
    const sending = link && this.#sendingOf(id, link);
    return sending && this.#comparedNow(id, sending);
  }

  /** The same once the shop was asked which of its listings buyers see; when it doesn't answer, that stays as noted. */
  async look(id: string): Promise<SentListing | null> {
    const seenAt = await lookAtShops(this.#services);
    const sent = this.sent(id);
    return sent && { ...sent, seenAt };
  }

  /** The seller has changed on Etsy what was otherwise there. */
  settle(id: string): SentListing | null {
    const { links, journal, folder } = this.#services;
    const link = links.get(id);
    const sending = link && this.#sendingOf(id, link);
    if (!sending) return null;
    const listing = listingAsMade(this.#services, id);
    journal.change(sending, settled(listing, partsOf(listing, folder, sending), sending));
    return this.sent(id);
  }

  /** Shows a design's listing to buyers. Etsy may want money for that, so nobody but the seller may ask for it. */
  publish(id: string, { confirmFee }: { confirmFee?: unknown }): Promise<PublishedListing | Declined> {
    const { service, folder, links } = this.#services;
    return folder.inTurn(id, async () => {
      const link = links.get(id);
      if (!link) throw new EtsyError('LISTING_NOT_FOUND');
      if (confirmFee !== true) throw new EtsyError('FEE_NOT_CONFIRMED');
      this.#checkOwner(link.listingId);
      const { connectionId } = await connectionTo(service, link.shopId);
      const sending = this.#sendingOf(id, link);
      const reason = sending && this.#comparedNow(id, sending).unready;
      if (reason) return { reason };
      return publishSurely(service, connectionId, link.listingId, (known) => {
        if (sending) this.#services.journal.change(sending, known);
      });
    });
  }

  #comparedNow(id: string, sending: MadeSending): SentListing {
    const listing = listingAsMade(this.#services, id);
    return this.#compared(listing, partsOf(listing, this.#services.folder, sending), sending);
  }

  #compared(...[listing, parts, sending]: Parameters<typeof compared>): SentListing {
    const earlier = this.#services.journal.earlierLive(sending.designId, sending.listingId);
    return { ...compared(listing, parts, sending), alsoLive: earlier.map(({ listingId }) => listingId) };
  }

  #sendingOf(id: string, { listingId }: EtsyLink): MadeSending | null {
    return this.#services.journal.ofLink(id, listingId);
  }

  #checkOwner(listingId: number): void {
    const owner = this.#options.ownerOf(listingId);
    if (owner && owner.syncOwner !== 'vantelle') throw new EtsyError('LISTING_OWNED_ELSEWHERE');
  }
}
