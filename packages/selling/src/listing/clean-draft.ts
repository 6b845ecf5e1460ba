import { firstOf } from '@vantelle/design-format/record-fields';
import { isRecord, list, numeric, oneOf, record, whole } from '@vantelle/design-format/records';
import {
  createDraft,
  DRAFT_VERSION,
  normaliseFacts,
  type ListingAttribute,
  type ListingDraft,
  type ListingFile,
  type ListingPhoto,
  type ListingQuestion,
} from './draft.ts';
import { ITEM, LISTING, PERSONALIZATION } from './limits.ts';
import { normaliseOptions } from './options.ts';
import { readPackageOptions } from './package-options.ts';
import { normaliseSupplier } from './supplier-record.ts';

const LONGEST_NAME = 120;
const LONGEST_LINK = 2000;

/** The value as text, cut to a length, without half a character at its end. */
export function clip(value: unknown, most: number): string {
  const written = typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  return written.length > most ? written.slice(0, most).replace(/[\uD800-\uDBFF]$/, '') : written;
}

/** The last part of a path, whichever system wrote it; empty for what names a folder. */
export function fileNameIn(value: unknown): string {
  const name = clip(value, LONGEST_NAME).split(/[\\/]/).at(-1)!;
  return name === '.' || name === '..' ? '' : name;
}

const idOrNull = (value: unknown): number | null =>
  Number.isSafeInteger(value) && Number(value) > 0 ? Number(value) : null;

const clipped = (value: unknown, most: number, length: number): string[] =>
  firstOf(value, most).map((entry) => clip(entry, length));

const bytesOf = (value: unknown): number => Math.max(0, numeric(value) ?? 0);

function readAttribute(value: unknown): ListingAttribute[] {
  const { propertyId, name, valueIds, values, scaleId } = record(value);
  const id = idOrNull(propertyId);
  const ids = firstOf(valueIds, 20)
    .map(idOrNull)
    .filter((found) => found !== null);
  const words = clipped(values, 20, 100);
  if (id === null || !ids.length || ids.length !== words.length) return [];
  return [{ propertyId: id, name: clip(name, 80), valueIds: ids, values: words, scaleId: idOrNull(scaleId) }];
}

function readPhoto(value: unknown, index: number): ListingPhoto {
  const { kind, name, include, rank, altText } = record(value);
  return {
    kind: clip(kind, 30),
    name: fileNameIn(name),
    include: include !== false,
    rank: whole(rank, index + 1),
    altText: clip(altText, 500),
  };
}

function readFile(value: unknown): ListingFile {
  const { kind, name, include, bytes } = record(value);
  return { kind: clip(kind, 30), name: fileNameIn(name), include: include !== false, bytes: bytesOf(bytes) };
}

const wordOf = (option: unknown): string => clip(isRecord(option) ? option.label : option, 40);

function readQuestion(value: unknown): ListingQuestion {
  const { question_text, question_type, required, options, max_allowed_characters: most } = record(value);
  const price = numeric(record(value).add_on_price);
  const instructions = clip(record(value).instructions, PERSONALIZATION.instructions.max);
  return {
    question_text: clip(question_text, 60),
    question_type: clip(question_type, 30),
    required: Boolean(required),
    ...(instructions && { instructions }),
    ...(Array.isArray(options) && { options: firstOf(options, 30).map(wordOf) }),
    ...(Number.isInteger(most) && { max_allowed_characters: most as number }),
    ...(price && { add_on_price: price }),
  };
}

function readLinks(value: unknown): Record<string, string> {
  const links = Object.entries(record(value)).slice(0, 10);
  const read = links.map(([name, link]) => [fileNameIn(name), clip(link, LONGEST_LINK)] as const);
  return Object.fromEntries(read.filter(([name, link]) => name && link));
}

type ShopFields = Pick<
  ListingDraft,
  'shippingProfileId' | 'returnPolicyId' | 'readinessStateId' | 'productionPartnerId' | 'shopSectionId'
>;

const shopFields = (sent: Record<string, unknown>): ShopFields => ({
  shippingProfileId: idOrNull(sent.shippingProfileId),
  returnPolicyId: idOrNull(sent.returnPolicyId),
  readinessStateId: idOrNull(sent.readinessStateId),
  productionPartnerId: idOrNull(sent.productionPartnerId),
  shopSectionId: idOrNull(sent.shopSectionId),
});

type Measures = Pick<
  ListingDraft,
  'itemWeight' | 'itemWeightUnit' | 'itemLength' | 'itemWidth' | 'itemHeight' | 'itemDimensionsUnit'
>;

const measures = (sent: Record<string, unknown>): Measures => ({
  itemWeight: numeric(sent.itemWeight),
  itemWeightUnit: oneOf(sent.itemWeightUnit, ITEM.weightUnits, 'oz'),
  itemLength: numeric(sent.itemLength),
  itemWidth: numeric(sent.itemWidth),
  itemHeight: numeric(sent.itemHeight),
  itemDimensionsUnit: oneOf(sent.itemDimensionsUnit, ITEM.sizeUnits, 'in'),
});

/** What a listing brings along: photos, videos, and files with their links. */
const enclosed = (
  sent: Record<string, unknown>,
): Pick<ListingDraft, 'videos' | 'images' | 'files' | 'packageOptions' | 'driveLinks'> => ({
  videos: firstOf(sent.videos, 5)
    .map(readFile)
    .map(({ name, bytes }) => ({ name, bytes }))
    .filter(({ name }) => name),
  images: firstOf(sent.images, 40).map(readPhoto),
  files: firstOf(sent.files, 20).map(readFile),
  packageOptions: readPackageOptions(sent.packageOptions),
  driveLinks: readLinks(sent.driveLinks),
});

/** What was chosen in an earlier year as it is called now: "2020_2026" is "2020_2027" from January on. */
export function whenNow(chosen: string): string {
  const ranges = LISTING.whenMade;
  if (ranges.includes(chosen)) return chosen;
  return ranges.find((range) => range.slice(0, 5) === chosen.slice(0, 5)) ?? chosen;
}

/** A draft as it is stored, made from anything. Whatever is too long is cut, and nothing is refused: the checks say what Etsy would. */
export function cleanDraft(designId: string, value: unknown): ListingDraft {
  const sent = record(value);
  const fresh = createDraft({ designId, productType: sent.productType });
  const { options, rows } = normaliseOptions(sent.options, sent.optionRows);
  return {
    ...fresh,
    version: DRAFT_VERSION,
    facts: normaliseFacts(sent.facts),
    title: clip(sent.title, 400),
    description: clip(sent.description, 20_000),
    price: numeric(sent.price),
    // A quantity that was emptied is none, which the checks tell; only a draft that has no word of it gets the usual stock.
    quantity: sent.quantity === undefined ? fresh.quantity : whole(sent.quantity, 0),
    taxonomyId: idOrNull(sent.taxonomyId),
    taxonomyPath: clip(sent.taxonomyPath, 300),
    tags: clipped(sent.tags, 30, 60),
    materials: clipped(sent.materials, 30, 60),
    whoMade: clip(sent.whoMade, 30) || fresh.whoMade,
    whenMade: whenNow(clip(sent.whenMade, 30)) || fresh.whenMade,
    isSupply: Boolean(sent.isSupply),
    autoRenew: Boolean(sent.autoRenew),
    sku: clip(sent.sku, 40),
    ...shopFields(sent),
    ...measures(sent),
    ...enclosed(sent),
    attributes: firstOf(sent.attributes, 40).flatMap(readAttribute),
    options,
    optionRows: rows,
    supplier: normaliseSupplier(sent.supplier),
    personalization: {
      questions: list(record(sent.personalization).questions).slice(0, 10).map(readQuestion),
    },
  };
}
