import type { CatalogEntry } from '@vantelle/host-bridge';

/** Whether a title has one of these words, whole and in any case; `words` is a part of a pattern. */
const holds =
  (words: string) =>
  (title: string): boolean =>
    new RegExp(`(?<![a-z0-9])(?:${words})(?![a-z0-9])`, 'i').test(title);

const isCard = holds('(?:post|note ?)?cards?|invitations?|greeting');
const isOtherCard = holds(
  '(?:business|playing|gift) cards?|card (?:holder|game)s?|wallets?|cases?|sleeves?|tarot',
);

/** The titles of the catalogue that a category stands for; custom products are searched for by words. */
const CATEGORIES: Readonly<Record<string, (title: string) => boolean>> = {
  printed_invitation: (title) => isCard(title) && !isOtherCard(title),
  tshirt: holds('t-?shirts?|tees?'),
};

/** Which titles belong to a category; null when there is nothing to look for. */
export function titlesOf(category: string, search: string): ((title: string) => boolean) | null {
  if (category !== 'custom') return Object.hasOwn(CATEGORIES, category) ? CATEGORIES[category]! : null;
  const words = search
    .toLowerCase()
    .split(/[^a-z0-9]+/)
    .filter((word) => word.length >= 3)
    .slice(0, 6)
    .map((word) => `${word.replace(/e?s$/, '')}e?s?`);
  return words.length ? holds(words.join('|')) : null;
}

const AUDIENCES: [NonNullable<CatalogEntry['audience']>, (title: string) => boolean][] = [
  ['baby', holds('baby|infant|onesie|bodysuit')],
  ['toddler', holds('toddler')],
  ['youth', holds("kids?|youth|children(?:'?s)?|boys?|girls?")],
];

/** Whom a shirt of this title is for. */
export const audienceOf = (title: string): NonNullable<CatalogEntry['audience']> =>
  AUDIENCES.find(([, isFor]) => isFor(title))?.[0] ?? 'adult';
