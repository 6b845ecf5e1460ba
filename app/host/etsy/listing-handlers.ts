import { isDeepStrictEqual } from 'node:util';
import { kindOf, oneOf } from '@vantelle/design-format';
import { validatePackage } from '@vantelle/selling/listing/buyer-files';
import { validateDraft } from '@vantelle/selling/listing/checks';
import {
  cleanDraft,
  PRODUCT_TYPES,
  type ListingDraft,
  type ProductType,
} from '@vantelle/selling/listing/draft';
import { suggestTags, suggestTitles } from '@vantelle/selling/listing/ideas';
import { LISTING } from '@vantelle/selling/listing/limits';
import { typedText } from '@vantelle/selling/listing/listing-text';
import { pricesIn } from '@vantelle/selling/listing/prices';
import type { EtsyListingChannels, Handlers, OpenedListing } from '@vantelle/host-bridge';
import { drawPage, exportPages } from '../../exports/pages/export-pages.ts';
import { textsOf } from '../../base/read-arguments.ts';
import type { HostContext } from '../../base/context.ts';
import { designFacts, safeId, type DesignFacts } from './design-facts.ts';
import { EtsyError } from './errors.ts';
import { answering, type EtsyServices } from './services.ts';
import { forWindow, stagedFiles, stagedImages, staleness, type MadePhoto } from './staged.ts';
import { changedElsewhere, keepVersion, takeInCopies, withAddedPhotos } from './two-places.ts';

const kindIn = (value: unknown): ProductType => oneOf(value, PRODUCT_TYPES, 'instant_download');

/** A draft that lists no photos gets those that are there. */
function withPhotos(draft: ListingDraft, photos: readonly MadePhoto[]): ListingDraft {
  if (draft.images.length) return draft;
  const images = photos.map(({ kind, name }, index) => {
    return { kind, name, include: true, rank: index + 1, altText: '' };
  });
  return { ...draft, images };
}

/** As many export pages draw the files of a design with several pages at first. */
const PAGES_AHEAD = 6;

/** Files and photos are wanted soon: the pages that draw them start while the seller reads. */
function prepareDrawing({ desktop }: HostContext, { doc }: DesignFacts): void {
  const wanted = Math.min(PAGES_AHEAD, doc.pages.length);
  exportPages(desktop).prepare((page) => drawPage(page, doc, 0, { paint: false }), wanted);
}

const NOT_FOR_FILMS = 'Selling on Etsy is for print and image designs, not video.';

function openListing(services: EtsyServices, id: string): OpenedListing {
  const { host, folder, copies, links } = services;
  const facts = designFacts(host, id);
  takeInCopies(services, id);
  const photos = stagedImages(folder, id);
  const draft = withPhotos(folder.loadDraft(id, facts), photos);
  const prepared = stagedFiles(folder, id);
  const { name, print, pixels, pages, refusal } = facts;
  if (!refusal) prepareDrawing(host, facts);
  const isFilm = refusal !== null && kindOf({ ...facts.doc }) !== 'collage';
  return {
    draft,
    isStored: folder.hasDraft(id),
    link: links.get(id),
    facts: { name, print, pixels, pages, refusal: isFilm ? NOT_FOR_FILMS : refusal },
    files: prepared && {
      files: prepared.files.map(forWindow),
      report: validatePackage(prepared.files),
      notes: prepared.notes,
      preparedAt: prepared.preparedAt,
    },
    images: copies.forWindow(id, photos),
    stale: staleness(folder, draft, facts),
    enums: { whoMade: LISTING.whoMade, whenMade: LISTING.whenMade },
  };
}

type Removed = { removed: boolean; wasOnEtsy: boolean; listingId: number | null };

/** Forgets a listing here. What is on Etsy stays there. */
const removeListing = ({ links, folder }: EtsyServices, id: string): Promise<Removed> =>
  folder.inTurn(id, async () => {
    const link = links.get(id);
    const hadDraft = folder.remove(id);
    if (link) links.set(id, null);
    const wasOnEtsy = link !== null;
    return { removed: hadDraft || wasOnEtsy, wasOnEtsy, listingId: link?.listingId ?? null };
  });

/** Opens only addresses that the library keeps itself. */
async function openOnEtsy({ host, links, service }: EtsyServices, id: string): Promise<{ opened: true }> {
  const link = links.get(id);
  if (!link) throw new EtsyError('LISTING_NOT_FOUND');
  if (service.kind === 'mock')
    throw new EtsyError('LISTING_NOT_FOUND', { says: 'This shop is invented: Etsy has no such listing.' });
  await host.desktop.shell.openAddress(link.listingUrl);
  return { opened: true };
}

/** Stores what a form has changed since it knew the draft as `before`. A draft that stays as it is isn't written. */
function saveChanges(
  services: EtsyServices,
  sent: ListingDraft,
  before: ListingDraft | null,
): { saved: ListingDraft; theirs: Partial<ListingDraft> } {
  const { host, folder } = services;
  const id = sent.designId;
  if (!before) return { saved: folder.saveDraft(id, sent), theirs: {} };
  takeInCopies(services, id);
  const stored = folder.storedDraft(id);
  if (!stored) {
    // Whoever only looks makes no listing. One whose file has gone is stored again: jobs would work with an empty one.
    const isUnwritten =
      isDeepStrictEqual(sent, before) &&
      typedText(sent) === typedText(folder.loadDraft(id, designFacts(host, id)));
    return { saved: isUnwritten ? sent : folder.saveDraft(id, sent), theirs: {} };
  }
  // One that a job has begun doesn't know yet in what money the form sells.
  const priced =
    stored.currency || !before.currency ? stored : { ...stored, ...pricesIn(stored, before.currency) };
  const theirs = changedElsewhere(priced, sent, before);
  const saved = withAddedPhotos({ ...sent, ...theirs }, stored, before);
  if (!isDeepStrictEqual(saved, stored)) {
    keepVersion(services, priced, [before, saved]);
    folder.saveDraft(id, saved);
  }
  return { saved, theirs };
}

/** The listing of a design as the seller writes it. */
export const listingHandlers = (services: EtsyServices): Handlers<EtsyListingChannels> => ({
  'etsy:open': (id) => answering(services, () => openListing(services, safeId(id))),
  'etsy:draft:save': (id, draft, before) =>
    answering(services, () => {
      const sent = cleanDraft(safeId(id), draft);
      const { saved, theirs } = saveChanges(
        services,
        sent,
        before ? cleanDraft(sent.designId, before) : null,
      );
      return {
        saved: true,
        validation: validateDraft(saved),
        ...(Object.keys(theirs).length > 0 && { theirs }),
      };
    }),
  'etsy:titles': (facts, kind) => ({ titles: suggestTitles(facts, kindIn(kind)) }),
  'etsy:assist': (facts, tags, kind) => ({ tags: suggestTags(facts, textsOf(tags), kindIn(kind)) }),
  'etsy:listing:remove': (id) => answering(services, () => removeListing(services, safeId(id))),
  'etsy:open-listing': (id) => answering(services, () => openOnEtsy(services, safeId(id))),
});
