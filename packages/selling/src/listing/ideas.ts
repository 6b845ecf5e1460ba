import { smallLetters } from '@vantelle/design-format/words/fold-text';
import { capitalOf, languageOf } from '@vantelle/design-format/words/text-case';
import type { ProductType } from './draft.ts';
import { normaliseFacts, type ListingFacts } from './draft-records.ts';
import { TAGS, TITLE } from './limits.ts';
import { normaliseTag, validateTags, validateTitle } from './words-checks.ts';

/** Each word with a capital: "Father's Day", "Noël". */
const capitals = (text: string): string =>
  text.replace(/(?<![\p{L}\p{M}\p{N}_'’])\p{Ll}/gu, (letter) => capitalOf(letter, languageOf(text)));

/** "5 x 7" as people search for it: "5x7". */
const closeSize = (size: string): string => size.replace(/\s*[x×]\s*/i, 'x');

/** The parts as one text that says no word twice. */
function joinTitle(...parts: string[]): string {
  const said = new Set<string>();
  const fresh = (word: string): boolean => {
    const key = word.toLowerCase();
    return key !== '' && !said.has(key) && Boolean(said.add(key));
  };
  return parts
    .map((part) => part.split(/\s+/).filter(fresh).join(' '))
    .filter(Boolean)
    .join(' ');
}

/** The text when what it is about is known. */
const when = (known: string, text: string): string => (known ? text : '');

function candidates(facts: ListingFacts, productType: ProductType): string[] {
  const { theme, occasion, product, format } = facts;
  const size = closeSize(facts.size);
  const head = joinTitle(capitals(theme), capitals(occasion), capitals(product));
  const recipient = capitals(facts.recipient);
  const words = facts.keywords.slice(0, 2).map(capitals).join(', ');
  const forWhom = when(recipient, ` for ${recipient}`);
  const named = when(words, `, ${words}`) + when(size, `, ${size}`);
  if (productType === 'physical')
    return [
      joinTitle(head, size),
      when(recipient, head + forWhom + when(size, `, ${size}`)),
      when(words, head + named),
    ];
  const download = format && !/print/i.test(format) ? capitals(format) : 'Printable';
  const delivery = productType === 'made_to_order' ? 'Digital' : 'Instant';
  return [
    `${joinTitle(head, size)}, ${download} ${delivery} Download`,
    `${head}${forWhom}, ${joinTitle(size, download)}, Digital Download`,
    `${head}${named}, ${download} Digital File`,
  ];
}

/** Up to three titles made of what the seller said, shortest first; none before they name a product. */
export function suggestTitles(given: unknown, productType: ProductType): string[] {
  const facts = normaliseFacts(given);
  if (!facts.product) return [];
  const titles = candidates(facts, productType).map((title) => title.replace(/\s+/g, ' ').trim());
  const isGood = (title: string): boolean =>
    title.length <= TITLE.maxLength && validateTitle(title).every(({ severity }) => severity === 'warning');
  return [...new Set(titles)].filter(isGood).sort((one, other) => one.length - other.length);
}

function phrases(facts: ListingFacts): string[] {
  const theme = facts.theme;
  const occasion = facts.occasion;
  const recipient = facts.recipient;
  const product = smallLetters(facts.product);
  const short = product.replace(/\binvitation\b/, 'invite');
  // "Set of 3" ends with no word that people search for.
  const [noun = ''] = /[^\s\d]+$/u.exec(short) ?? [];
  const size = closeSize(facts.size.toLowerCase());
  const pairs = [
    [theme, product],
    [theme, short],
    [occasion, product],
    [occasion, short],
    [recipient, occasion],
    [theme, occasion],
    [theme, noun],
    ['printable', short],
    ['printable', noun],
    [size, short],
    [size, noun],
    [product],
    [theme, 'party'],
    [occasion, 'printable'],
    ['digital download'],
    ['instant download'],
    ['printable'],
  ];
  return pairs.filter((words) => words.every(Boolean)).map((words) => joinTitle(...words));
}

/** What a listing of a kind must not promise. */
const UNTRUE: Partial<Record<ProductType, RegExp>> = {
  physical: /printable|digital download|instant download/i,
  made_to_order: /instant download/i,
};

/** Tags to add to those that a listing has, made of what the seller said. One that breaks a rule is left out, never cut. */
export function suggestTags(given: unknown, existing: readonly string[], productType: ProductType): string[] {
  const facts = normaliseFacts(given);
  const made = phrases(facts).filter((phrase) => !UNTRUE[productType]?.test(phrase));
  const had = new Set(existing.map(normaliseTag).filter(Boolean));
  const ideas = new Set([...facts.keywords, ...made].map(normaliseTag));
  const isGood = (tag: string): boolean => validateTags([tag]).tags[0]!.problems.length === 0;
  return [...ideas]
    .filter((tag) => !had.has(tag) && isGood(tag))
    .slice(0, Math.max(0, TAGS.maxCount - had.size));
}
