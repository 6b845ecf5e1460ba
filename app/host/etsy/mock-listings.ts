/*
 * Holds the rules of a mock Etsy shop for one listing at a time: what a new listing must contain,
 * what may be attached to it, how its inventory, attributes and questions change, and when it may
 * be published. The functions take a listing record and change it in place; finding the listing
 * and supplying newId is the caller's part. Checks come before the change, and a broken rule is
 * thrown as an EtsyError built by refusal, so a refused call leaves the listing as it was.
 */
import fs from 'node:fs';
import { etsyListingUrl, list } from '@vantelle/design-format';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import { DIGITAL_FILES, IMAGES, PERSONALIZATION, TAGS, VIDEO } from '@vantelle/selling/listing/limits';
import type { Inventory, ListingBody } from '@vantelle/selling/listing/requests';
import type { EtsyQuestion } from '@vantelle/host-bridge';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
import type { AttributeWrite, ListingQuestions, Upload } from './service.ts';

interface Attached {
  /**
   * The key by which a repeated upload is recognized.
   */
  operationId: string;
  name: string;
}

/** A listing of the invented shop. */
export interface MockListing {
  listingId: number;
  shopId: number;
  designId: string;
  state: 'draft' | 'active' | 'inactive' | 'sold_out' | 'expired';
  updatedAt: string;
  /** As it was sent. */
  body: ListingBody;
  images: (Attached & { imageId: number; rank: number; altText: string })[];
  files: (Attached & { fileId: number; rank: number; bytes: number })[];
  videos: (Attached & { videoId: number })[];
  questions: EtsyQuestion[];
  /** Rises with every change of the questions. */
  revision: number;
  /**
   * Null until setInventory has accepted one. Each later call replaces it whole.
   */
  inventory: Inventory | null;
  /**
   * Keyed by propertyId, so setting a property again replaces its former values.
   */
  attributes: Record<number, Pick<AttributeWrite, 'valueIds' | 'values'>>;
}

export const refusal = (code: EtsyErrorCode, detail = '', field?: string): EtsyError =>
  new EtsyError(code, { detail, field });

/**
 * Nothing is converted before the integer test, so '5' is no id, and neither are 0, 1.5 and
 * undefined.
 */
const isId = (value: unknown): boolean => Number.isInteger(value) && Number(value) >= 1;

const REQUIRED = ['title', 'description', 'price', 'quantity', 'who_made', 'when_made', 'taxonomy_id'];
const REQUIRED_TO_POST = ['shipping_profile_id', 'return_policy_id', 'readiness_state_id'];

/** Refuses a new listing that Etsy would refuse. */
export function checkBody(body: ListingBody): void {
  // The search stops at the first gap, so the error names one field, the earliest in the order of
  // REQUIRED.
  const missing = REQUIRED.find((key) => body[key] === undefined || body[key] === null || body[key] === '');
  if (missing) throw refusal('INVALID_LISTING', `missing ${missing}`, missing);
  if (list(body.tags).length > TAGS.maxCount) throw refusal('INVALID_TAG', 'too many tags');
  // For other types this is false, so the three ids are demanded of physical listings alone. A
  // physical body with a shipping profile but no return policy is refused with return_policy_id as
  // its field.
  const unset = body.type === 'physical' && REQUIRED_TO_POST.find((key) => !isId(body[key]));
  if (unset) throw refusal('INVALID_LISTING', `a physical listing needs ${unset}`, unset);
}

export const titleOf = ({ body }: MockListing): string => String(body.title);
/**
 * A body without a type counts as a download, which frees it from the rules for physical listings
 * but makes it need a file in checkPublishing.
 */
export const typeOf = ({ body }: MockListing): string => String(body.type ?? 'download');
export const urlOf = ({ listingId }: MockListing): string => etsyListingUrl(listingId);

function checkType(name: string, accepted: readonly string[], what: string): void {
  const type = extensionOf(name);
  if (!accepted.includes(type)) throw refusal('UNSUPPORTED_FILE', `${what} type ${type}`);
}

/**
 * Searches just the list it is given, so an image and a file of one listing may carry the same
 * operationId without being confused.
 */
const earlier = <Item extends Attached>(items: readonly Item[], { operationId }: Upload): Item | undefined =>
  items.find((item) => item.operationId === operationId);

/** What is sent to a listing after it was made. Everything that is sent twice is there once. */
export const attach = {
  image(
    { images }: MockListing,
    image: Upload & { rank: number; altText: string },
    newId: () => number,
  ): { imageId: number; rank: number } {
    // A repeat is answered before type and limit are checked, so a retry of the upload that took
    // the last place gets its id and no refusal. The answer comes from the stored record: a repeat
    // with another rank gets the first rank back and changes nothing.
    const known = earlier(images, image);
    if (known) return { imageId: known.imageId, rank: known.rank };
    const { operationId, name, rank, altText } = image;
    checkType(name, IMAGES.types, 'image');
    if (images.length >= IMAGES.maxImages) throw refusal('INVALID_LISTING', 'too many images');
    const imageId = newId();
    images.push({ imageId, operationId, name, rank, altText });
    return { imageId, rank };
  },

  file(
    { files }: MockListing,
    file: Upload & { rank: number },
    newId: () => number,
  ): { fileId: number; name: string; bytes: number } {
    const known = earlier(files, file);
    if (known) return { fileId: known.fileId, name: known.name, bytes: known.bytes };
    const { operationId, name, rank } = file;
    checkType(name, DIGITAL_FILES.extensions, 'file');
    // The size is read at path, while the type was judged by name. A path with no file counts as 0
    // bytes and doesn't throw.
    const bytes = fs.statSync(file.path, { throwIfNoEntry: false })?.size ?? 0;
    if (bytes > DIGITAL_FILES.maxBytes) throw refusal('FILE_TOO_LARGE', `${bytes} bytes`);
    if (files.length >= DIGITAL_FILES.maxFiles) throw refusal('TOO_MANY_FILES');
    const fileId = newId();
    files.push({ fileId, operationId, name, rank, bytes });
    return { fileId, name, bytes };
  },

  video(
    { videos }: MockListing,
    video: Upload,
    newId: () => number,
  ): { videoId: number; reconciled: boolean } {
    const known = earlier(videos, video);
    // Unlike images and files, a video's answer tells a repeat from a first upload.
    if (known) return { videoId: known.videoId, reconciled: true };
    const { operationId, name } = video;
    checkType(name, VIDEO.extensions, 'video');
    if (videos.length >= IMAGES.maxVideos) throw refusal('INVALID_LISTING', 'too many videos');
    const videoId = newId();
    videos.push({ videoId, operationId, name });
    return { videoId, reconciled: false };
  },
};

export function setInventory(listing: MockListing, inventory: Inventory): void {
  const { properties, offerings, readiness_state_id: readiness } = inventory;
  if (properties.length > 2) throw refusal('INVALID_LISTING', 'too many options');
  if (typeOf(listing) === 'physical' && !Number.isInteger(readiness))
    throw refusal('INVALID_LISTING', 'readiness_state_id missing');
  // One and the same offering must be enabled and in stock. An enabled one with quantity 0 beside
  // a disabled one with quantity 5 is refused, and so is an empty list.
  if (!offerings.some(({ enabled, quantity }) => enabled && quantity > 0))
    throw refusal('INVALID_LISTING', 'nothing on sale');
  // A copy, so that later changes to the caller's object don't reach the listing.
  listing.inventory = structuredClone(inventory);
}

export function setAttribute(
  listing: MockListing,
  { propertyId, valueIds, values }: Pick<AttributeWrite, 'propertyId' | 'valueIds' | 'values'>,
): void {
  // Ids and values belong together by position, so two ids with one value are refused. Two empty
  // lists are refused as well, so this can't clear an attribute.
  if (!valueIds.length || valueIds.length !== values.length)
    throw refusal('INVALID_LISTING', 'value_ids and values must match');
  listing.attributes[propertyId] = { valueIds: [...valueIds], values: [...values] };
}

export const questionsOf = ({ questions, revision }: MockListing): ListingQuestions => ({
  questions: structuredClone(questions).map((question) => ({ ...question })),
  version: `v${revision}`,
});

/** Replaces a listing's questions, unless they have changed since they were read. */
export function writeQuestions(
  listing: MockListing,
  { questions, expectedVersion, ...more }: { questions: EtsyQuestion[]; expectedVersion: string },
  newId: () => number,
): void {
  // The version must be the exact string that questionsOf gave out. A listing made at revision 1
  // accepts a write with 'v1' and moves to 2, so a second write with 'v1' is a conflict.
  if (expectedVersion !== `v${listing.revision}`) throw refusal('LISTING_CONFLICT');
  if (questions.length > PERSONALIZATION.maxQuestions)
    throw refusal('INVALID_LISTING', 'too many personalization questions');
  // The rest object holds every other field of the request. A legacy name is refused for being
  // present, even if its value is undefined.
  const legacy = PERSONALIZATION.legacyFieldsRejected.find((name) => name in more);
  if (legacy) throw refusal('INVALID_LISTING', `legacy field ${legacy}`);
  // The list is replaced whole, so a question that is left out is gone. Those that bring an id
  // keep it, and the others get a new one.
  listing.questions = structuredClone(questions).map((question) => ({
    ...question,
    question_id: question.question_id ?? newId(),
  }));
  listing.revision++;
}

/** Refuses to show buyers what Etsy wouldn't. */
export function checkPublishing(listing: MockListing, confirmFee: unknown): void {
  // Strictly true is needed; a truthy value such as 'yes' doesn't confirm the fee.
  if (confirmFee !== true) throw refusal('FEE_NOT_CONFIRMED');
  if (!listing.images.length) throw refusal('INVALID_LISTING', 'activation needs an image');
  // Physical listings and those made to order may go active without a file.
  const needsFile = typeOf(listing) !== 'physical' && listing.body.when_made !== 'made_to_order';
  if (needsFile && !listing.files.length)
    throw refusal('INVALID_LISTING', 'a digital listing needs a file to be activated');
}
