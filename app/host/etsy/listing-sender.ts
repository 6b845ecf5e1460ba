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
import { isLive, publishSurely } from './publishing.ts';
import { DraftRunner, wait, type Sleep } from './runner.ts';
import { sendParts } from './send-parts.ts';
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
    const [link, earlier] = options.another ? [null, null] : [known, sent];
    if (link && (!earlier || earlier.isPublished)) return { alreadyLinked: link };
    const connection = await (link
      ? connectionTo(service, link.shopId)
      : connectionToChange(service, options.connectionId));
    if (link && earlier && (await isLive(service, connection, link.listingId))) {
      this.#services.journal.change(earlier, { isPublished: true });
      return { alreadyLinked: link };
    }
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
    const wish = { connection, designId, body: toCreateDraftListing(draft) };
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
    const parts = partsOf(listing, folder);
    const isConfirmed = confirmedPersonalization === true;
    const { sleep } = this.#options;
    const target = { service, connectionId, listingId, isConfirmed, journal, sleep };
    const { sending: sent, ...told } = await sendParts(target, parts, sending);
    return { ...compared(listing, parts, sent), wasFound, ...told };
  }

  /** What Etsy has of a design's listing; null when nothing was sent from here. */
  sent(id: string): SentListing | null {
    const link = this.#services.links.get(id);
    const sending = link && this.#sendingOf(id, link);
    return sending && this.#comparedNow(id, sending);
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
      const published = await publishSurely(service, connectionId, link.listingId);
      if (sending) this.#services.journal.change(sending, { isPublished: true });
      return published;
    });
  }

  #comparedNow(id: string, sending: MadeSending): SentListing {
    const listing = listingAsMade(this.#services, id);
    return compared(listing, partsOf(listing, this.#services.folder), sending);
  }

  #sendingOf(id: string, { listingId }: EtsyLink): MadeSending | null {
    return this.#services.journal.ofLink(id, listingId);
  }

  #checkOwner(listingId: number): void {
    const owner = this.#options.ownerOf(listingId);
    if (owner && owner.syncOwner !== 'vantelle') throw new EtsyError('LISTING_OWNED_ELSEWHERE');
  }
}
