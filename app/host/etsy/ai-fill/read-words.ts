import { clip } from '@vantelle/selling/listing/draft-records';
import { MATERIALS, OPTIONS, TAGS } from '@vantelle/selling/listing/limits';
import type { ItemOption } from '@vantelle/selling/listing/options';
import { normaliseTag, validateTags } from '@vantelle/selling/listing/words-checks';
import { firstOf, line } from '@vantelle/design-format/record-fields';
import { record } from '@vantelle/design-format/records';

/** What was taken of a list, and sentences about the rest. */
export interface Taken<Item> {
  kept: Item[];
  notes: string[];
}

const LONGEST = 2000;
/** A word as a note quotes it. */
const quoted = (word: string): string => clip(word, 40);
const has = (words: readonly string[], word: string): boolean =>
  words.some((known) => known.toLowerCase() === word.toLowerCase());

/** A value as one line of text in its full length. */
export const cleanText = (value: unknown): string => line(value, LONGEST);

/** Tags that Etsy takes; one that it would refuse isn't shortened, since half a tag says something else. */
export function readTags(value: unknown): Taken<string> {
  const kept: string[] = [];
  const refused: string[] = [];
  const notes: string[] = [];
  for (const tag of firstOf(value, 60).map(normaliseTag)) {
    if (!tag || kept.includes(tag)) continue;
    if (validateTags([tag]).tags[0]!.problems.length) refused.push(quoted(tag));
    else if (kept.length < TAGS.maxCount) kept.push(tag);
    else {
      notes.push(`Only the first ${TAGS.maxCount} tags were kept.`);
      break;
    }
  }
  if (refused.length) notes.push(`Left out, Etsy would refuse: ${refused.join(', ')}.`);
  return { kept, notes };
}

export function readMaterials(value: unknown): Taken<string> {
  const kept: string[] = [];
  const notes: string[] = [];
  for (const material of firstOf(value, 30).map((entry) => clip(cleanText(entry), 45).trimEnd())) {
    if (!material || has(kept, material)) continue;
    if (MATERIALS.forbidden(material)) notes.push(`Left out of materials: ${material}.`);
    else kept.push(material);
  }
  return { kept, notes };
}

const fits = (word: string): boolean =>
  word !== '' && word.length <= OPTIONS.maxLength && !OPTIONS.forbidden(word);

function readOption(value: unknown): Taken<string> & { name: string } {
  const sent = record(value);
  const name = cleanText(sent.name);
  const kept: string[] = [];
  const notes: string[] = [];
  for (const word of firstOf(sent.values, OPTIONS.maxValues).map(cleanText)) {
    if (!fits(word)) {
      if (word) notes.push(`Left out of ${quoted(name) || 'an option'}: ${quoted(word)}.`);
    } else if (!has(kept, word)) kept.push(word);
  }
  return { name, kept, notes };
}

export function readOptions(value: unknown): Taken<ItemOption> {
  const kept: ItemOption[] = [];
  const notes: string[] = [];
  for (const option of firstOf(value, 10).map(readOption)) {
    const { name, kept: values } = option;
    const names = kept.map((known) => known.name);
    notes.push(...option.notes);
    if (!fits(name) || !values.length || has(names, name)) {
      if (name) notes.push(`Left out the option: ${quoted(name)}.`);
    } else if (kept.length < OPTIONS.maxOptions) kept.push({ name, values });
    else {
      notes.push(`Only the first ${OPTIONS.maxOptions} options were kept.`);
      break;
    }
  }
  return { kept, notes };
}
