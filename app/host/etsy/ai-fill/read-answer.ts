import { clip, normaliseFacts } from '@vantelle/selling/listing/draft-records';
import type { ProductType } from '@vantelle/selling/listing/draft';
import { IMAGES, TAGS } from '@vantelle/selling/listing/limits';
import { validateTitle } from '@vantelle/selling/listing/words-checks';
import { distinct, firstOf } from '@vantelle/design-format/record-fields';
import { isRecord, record, text, type UnknownRecord } from '@vantelle/design-format/records';
import type { AiFields, AiReading } from '@vantelle/host-bridge';
import { cleanText, readMaterials, readOptions, readTags, type Taken } from './read-words.ts';

const cut = (value: unknown, most: number): string => clip(cleanText(value), most).trimEnd();

/** The JSON object in a reply, whatever stands round it; null without one. */
function findJson(reply: string): UnknownRecord | null {
  const from = reply.indexOf('{');
  const to = reply.lastIndexOf('}');
  if (from < 0 || to < from) return null;
  try {
    const found: unknown = JSON.parse(reply.slice(from, to + 1));
    return isRecord(found) ? found : null;
  } catch {
    return null;
  }
}

/** A description without markup, which Etsy would show as it is written. */
function plainDescription(value: unknown): string {
  const plain = text(value)
    .replace(/\r\n?/g, '\n')
    .replace(/<\/?[a-z][^<>]*>/gi, '')
    .replace(/\*\*|__/g, '')
    .replace(/^#{1,6}[^\S\n]+/gm, '')
    .replace(/\n{3,}/g, '\n\n');
  return clip(plain.trim(), 20_000);
}

function readFacts(value: unknown): AiFields['facts'] {
  const sent = record(value);
  const read = normaliseFacts({ ...sent, keywords: firstOf(sent.keywords, 5) });
  const { product, theme, occasion, recipient, format, keywords } = read;
  return { product, theme, occasion, recipient, format, keywords };
}

function readAttribute(entry: unknown): AiFields['attributes'][number] | null {
  const { name: sentName, value, values: sent } = record(entry);
  const name = cut(sentName, 60);
  const values = (Array.isArray(sent) ? sent : [value]).map((word) => cut(word, 60)).filter(Boolean);
  return name && values.length ? { name, values: values.slice(0, 10) } : null;
}

/** A photo's text, or null; some AIs write a record of names and texts in place of a list. */
function readAltTexts(value: unknown): AiFields['altTexts'] {
  const entries = isRecord(value) ? Object.entries(value).map(([photo, alt]) => ({ photo, alt })) : value;
  const read = (entry: unknown): AiFields['altTexts'][number] | null => {
    const { photo, alt } = record(entry);
    const found = { photo: cut(photo, 120), alt: cut(alt, IMAGES.maxAltText) };
    return found.photo && found.alt ? found : null;
  };
  return distinct(firstOf(entries, 20), read, ({ photo }) => photo);
}

const NOTHING: Taken<string> = { kept: [], notes: [] };
const NO_JSON =
  'That is not the JSON the prompt asks for. Copy the whole reply, or ask the AI to reply with only the JSON.';
const NO_WORDS =
  'The reply has no title, description or tags. Ask the AI to use the shape shown in the prompt.';

/** What is still to do before Etsy takes the listing. */
function* advice(title: string, tags: readonly string[]): Generator<string> {
  for (const { severity, message } of validateTitle(title))
    if (severity === 'error') yield `Title: ${message}`;
  if (tags.length && tags.length < TAGS.maxCount)
    yield `${tags.length} of ${TAGS.maxCount} tags: add more for more searches to find it.`;
}

/** Reads an AI's reply as data: what Etsy would refuse is left out and told, and nothing else is taken from it. */
export function readAnswer(reply: string, productType: ProductType): AiReading {
  const found = findJson(reply);
  if (!found) return { ok: false, problems: [NO_JSON] };
  const title = cut(found.title, 400);
  const description = plainDescription(found.description);
  const tags = readTags(found.tags);
  const materials = productType === 'physical' ? readMaterials(found.materials) : NOTHING;
  const options = readOptions(found.options);
  if (!title && !description && !tags.kept.length) return { ok: false, problems: [NO_WORDS] };
  const fields: AiFields = {
    title,
    description,
    tags: tags.kept,
    materials: materials.kept,
    category: cut(found.category, 300),
    options: options.kept,
    facts: readFacts(found.facts),
    attributes: distinct(firstOf(found.attributes, 20), readAttribute, ({ name }) => name.toLowerCase()),
    altTexts: readAltTexts(found.altTexts),
  };
  const notes = [...tags.notes, ...materials.notes, ...options.notes, ...advice(title, tags.kept)];
  return { ok: true, fields, notes };
}
