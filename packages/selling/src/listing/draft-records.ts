import { splitAtCommas } from '@vantelle/design-format/words/fold-text';
import { firstOf, line, paragraphs } from '@vantelle/design-format/record-fields';
import { isRecord, list, numeric, record, whole } from '@vantelle/design-format/records';
import { PERSONALIZATION } from './limits.ts';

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

export const idOrNull = (value: unknown): number | null =>
  Number.isSafeInteger(value) && Number(value) > 0 ? Number(value) : null;

export const clipped = (value: unknown, most: number, length: number): string[] =>
  firstOf(value, most).map((entry) => clip(entry, length));

const bytesOf = (value: unknown): number => Math.max(0, numeric(value) ?? 0);

/** What the seller says of the product. */
export interface ListingFacts {
  product: string;
  theme: string;
  occasion: string;
  recipient: string;
  size: string;
  format: string;
  keywords: string[];
  /** The item in the seller's own words, for an AI's prompt only. */
  describe?: string;
}

const FACTS = ['product', 'theme', 'occasion', 'recipient', 'size', 'format'] as const;
const LONGEST_FACT = 60;
const MOST_KEYWORDS = 20;
const LONGEST_DESCRIPTION = 1500;

/** The seller's facts made from anything; keywords may come as one text with commas. */
export function normaliseFacts(value: unknown): ListingFacts {
  const sent = record(value);
  const facts = Object.fromEntries(FACTS.map((name) => [name, line(sent[name], LONGEST_FACT)]));
  const typed = typeof sent.keywords === 'string' ? splitAtCommas(sent.keywords) : list(sent.keywords);
  const keywords = typed.map((keyword) => line(keyword, LONGEST_FACT)).filter(Boolean);
  const words = typeof sent.describe === 'string' ? sent.describe.replace(/[^\S\n\r]*(\r\n?|\n)/g, '\n') : '';
  const describe = paragraphs(words.replace(/\n{3,}/g, '\n\n'), LONGEST_DESCRIPTION);
  return {
    ...(facts as Omit<ListingFacts, 'keywords'>),
    keywords: keywords.slice(0, MOST_KEYWORDS),
    ...(describe && { describe }),
  };
}

/** An attribute of the category: Etsy's ids with the words that they stand for. */
export interface ListingAttribute {
  propertyId: number;
  name: string;
  valueIds: number[];
  values: string[];
  scaleId: number | null;
}

export function readAttribute(value: unknown): ListingAttribute[] {
  const { propertyId, name, valueIds, values, scaleId } = record(value);
  const id = idOrNull(propertyId);
  const ids = firstOf(valueIds, 20)
    .map(idOrNull)
    .filter((found) => found !== null);
  const words = clipped(values, 20, 100);
  if (id === null || !ids.length || ids.length !== words.length) return [];
  return [{ propertyId: id, name: clip(name, 80), valueIds: ids, values: words, scaleId: idOrNull(scaleId) }];
}

export interface ListingPhoto {
  kind: string;
  name: string;
  include: boolean;
  /** From 1; the first is the listing's main photo. */
  rank: number;
  altText: string;
}

export function readPhoto(value: unknown, index: number): ListingPhoto {
  const { kind, name, include, rank, altText } = record(value);
  return {
    kind: clip(kind, 30),
    name: fileNameIn(name),
    include: include !== false,
    rank: whole(rank, index + 1),
    altText: clip(altText, 500),
  };
}

export interface ListingFile {
  kind: string;
  name: string;
  include: boolean;
  bytes: number;
}

export function readFile(value: unknown): ListingFile {
  const { kind, name, include, bytes } = record(value);
  return { kind: clip(kind, 30), name: fileNameIn(name), include: include !== false, bytes: bytesOf(bytes) };
}

export interface ListingVideo {
  name: string;
  bytes: number;
}

export const readVideos = (value: unknown): ListingVideo[] =>
  firstOf(value, 5)
    .map(readFile)
    .map(({ name, bytes }) => ({ name, bytes }))
    .filter(({ name }) => name);

/** A question for the buyer, with what the listing's text says of it. */
export interface ListingQuestion {
  question_text: string;
  question_type: string;
  required: boolean;
  /** What buyers read under the question. */
  instructions?: string;
  options?: string[];
  max_allowed_characters?: number;
  /** What an answer costs, in the shop's money. */
  add_on_price?: number;
}

const wordOf = (option: unknown): string => clip(isRecord(option) ? option.label : option, 40);

export function readQuestion(value: unknown): ListingQuestion {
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

/** Texts by the names of what they stand for; empty ones say nothing. */
export function readTexts(value: unknown, longest: number): Record<string, string> {
  const texts = Object.entries(record(value)).map(([name, text]) => [name, clip(text, longest)] as const);
  return Object.fromEntries(texts.filter(([, text]) => text).slice(0, 20));
}

/** Links by the names of their files. */
export function readLinks(value: unknown): Record<string, string> {
  const links = Object.entries(record(value)).slice(0, 10);
  const read = links.map(([name, link]) => [fileNameIn(name), clip(link, LONGEST_LINK)] as const);
  return Object.fromEntries(read.filter(([name, link]) => name && link));
}
