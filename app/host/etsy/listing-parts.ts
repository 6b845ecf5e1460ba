import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { Variable } from '@vantelle/design-format';
import { askedIn } from '@vantelle/selling/listing/draft';
import { pricesText } from '@vantelle/selling/listing/prices';
import { toInventory, type ListingBody } from '@vantelle/selling/listing/requests';
import { libraryFileIfAny } from '@vantelle/vault/library-file';
import type { CurrentListing } from './current-listing.ts';
import { markOf } from './design-facts.ts';
import { EtsyError } from './errors.ts';
import type { EtsyFolder } from './etsy-folder.ts';
import type { PartFacts, Sending } from './journal.ts';
import { planPersonalization, sentQuestions, type SentQuestion } from './personalization/plan.ts';
import { ownFileMark } from './own-file-mark.ts';
import type { EtsyService } from './service.ts';
import type { MadeFile, MadePhoto } from './staged.ts';

/** Where a part goes. */
export interface Target {
  service: EtsyService;
  connectionId: string;
  listingId: number;
  /** Etsy's side takes what comes under the same one only once. */
  operationId: string;
  /** The seller has agreed to change questions that the listing has on Etsy. */
  isConfirmed: boolean;
  /** The questions that were sent to it before. */
  asked: readonly SentQuestion[];
  /** A photo's place among those that the listing has there, from 1. */
  rank: number;
}

/** A part as it is sent. */
export interface ListingPart extends PartFacts {
  /** Without it buyers wouldn't get what they order. */
  isNeeded: boolean;
  /** What Etsy takes from it in place of the text's own. */
  sets?: ListingBody;
  /** What buyers are asked with it. */
  asks?: SentQuestion[];
  send(target: Target): Promise<unknown>;
}

function photoMark({ kind, path: file }: MadePhoto, isOld: boolean): string {
  if (kind === 'own') return ownFileMark(file);
  return isOld ? 'of another design' : createHash('sha256').update(fs.readFileSync(file)).digest('hex');
}

function photoParts({ draft, photos, hasOldPhotos }: CurrentListing): ListingPart[] {
  const altTexts = new Map(draft.images.map(({ name, altText }) => [name, altText]));
  return photos.map((photo, index) => {
    const { name, kind, label, path: file } = photo;
    const altText = altTexts.get(name) ?? '';
    const image = { path: file, name, altText };
    return {
      kind: 'img',
      key: `photo ${name}`,
      mark: photoMark(photo, hasOldPhotos),
      label: `the photo “${kind === 'own' ? name : label}”`,
      shown: { rank: index + 1, altText },
      isNeeded: false,
      send: ({ service, connectionId, rank, ...target }) =>
        service.uploadImage(connectionId, { ...uploadTo(target), ...image, rank }),
    };
  });
}

const uploadTo = ({ listingId, operationId }: Pick<Target, 'listingId' | 'operationId'>) => ({
  listingId,
  operationId,
});

/** These speak of the other files and of the size; all else shows the design. */
const SHEETS = ['instructions', 'links'];

function fileParts({ facts, files }: CurrentListing): ListingPart[] {
  const { mark, fileMark, print, pages } = facts;
  const said = markOf([print, pages, files.map(({ name, link }: MadeFile) => [name, link])]);
  return files.map(({ name, kind, path: file }, index) => ({
    kind: 'file',
    key: `file ${name}`,
    // Files of the same design differ in their dates, so their content says nothing.
    mark: SHEETS.includes(kind) ? said : `${mark} ${fileMark}`,
    label: name,
    isNeeded: true,
    send: ({ service, connectionId, ...target }) =>
      service.uploadFile(connectionId, { ...uploadTo(target), path: file, name, rank: index + 1 }),
  }));
}

/** They bring prices and stock of their own. */
export const OPTIONS = 'options';

function optionParts({ draft }: CurrentListing): ListingPart[] {
  const inventory = toInventory(draft);
  if (!inventory) return [];
  return [
    {
      kind: 'set',
      key: OPTIONS,
      mark: markOf(inventory),
      label: draft.options.length ? 'the item options' : 'the SKU',
      prices: pricesText(draft),
      isNeeded: draft.options.length > 0,
      sets: { price: draft.price, quantity: draft.quantity },
      send: ({ service, connectionId, listingId }) =>
        service.setInventory(connectionId, { listingId, inventory }),
    },
  ];
}

const attributeParts = ({ draft }: CurrentListing): ListingPart[] =>
  draft.attributes.map(({ name, ...attribute }) => ({
    kind: 'set',
    key: `attribute ${attribute.propertyId}`,
    mark: markOf(attribute),
    label: name ? `the attribute “${name}”` : 'an attribute',
    isNeeded: false,
    send: ({ service, connectionId, listingId }) =>
      service.setAttribute(connectionId, { ...attribute, listingId }),
  }));

function videoParts({ draft }: CurrentListing, folder: EtsyFolder): ListingPart[] {
  return draft.videos.map(({ name, bytes }) => {
    const file = path.join(folder.place(draft.designId, 'videos'), name);
    const isHere = (): boolean => libraryFileIfAny(folder.library, file) !== null;
    return {
      kind: 'vid',
      key: `video ${name}`,
      mark: isHere() ? ownFileMark(file) : String(bytes),
      label: `the video “${name}”`,
      isNeeded: false,
      send: async ({ service, connectionId, ...target }) => {
        if (!isHere()) throw new EtsyError('UNSUPPORTED_FILE', { says: 'It is no longer on this computer.' });
        return service.uploadVideo(connectionId, { ...uploadTo(target), path: file, name });
      },
    };
  });
}

/** Writes the questions of a design beside those that the seller has made on Etsy. */
async function writeQuestions(
  variables: Variable[],
  { service, connectionId, listingId, isConfirmed, asked }: Target,
): Promise<void> {
  const listed = await service.getPersonalization(connectionId, listingId);
  const plan = planPersonalization(variables, listed.questions, { sent: asked });
  const { questions, added, updated, removed, prices, issues, needsConfirmation } = plan;
  if (!plan.ok) throw new EtsyError('INVALID_LISTING', { says: issues[0]?.message });
  const isThere = ({ before, after }: (typeof updated)[number]): boolean => markOf(before) === markOf(after);
  if (!added.length && !removed.length && !prices.length && updated.every(isThere)) return;
  if (needsConfirmation && !isConfirmed)
    throw new EtsyError('LISTING_CONFLICT', { says: 'The listing has questions on Etsy already.' });
  const expectedVersion = listed.version;
  await service.updatePersonalization(connectionId, { listingId, questions, expectedVersion });
}

export const QUESTIONS = 'questions';

function questionParts({ draft, facts: { doc } }: CurrentListing, sending: Sending): ListingPart[] {
  const variables = askedIn(draft, doc.variables ?? []);
  if (!variables.length && !sending.parts.some(({ key }) => key === QUESTIONS)) return [];
  return [
    {
      kind: 'set',
      key: QUESTIONS,
      mark: markOf(variables),
      label: 'the questions for buyers',
      isNeeded: false,
      asks: sentQuestions(variables),
      send: (target) => writeQuestions(variables, target),
    },
  ];
}

/** Everything that a listing gets after its text, in the order in which it is sent. */
export const partsOf = (listing: CurrentListing, folder: EtsyFolder, sending: Sending): ListingPart[] => [
  ...photoParts(listing),
  ...fileParts(listing),
  ...optionParts(listing),
  ...attributeParts(listing),
  ...videoParts(listing, folder),
  ...questionParts(listing, sending),
];
