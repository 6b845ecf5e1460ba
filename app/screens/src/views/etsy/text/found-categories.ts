import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';

export interface Category {
  id: number;
  /** The names from the top down, with " › " between them. */
  path: string;
}

const nameOf = (path: string): string => path.slice(path.lastIndexOf('›') + 1);
/** One and many: "cards" finds "Card", too. */
const formsOf = (word: string): string[] => [word, word.replace(/s$/, '')];

const fitOf = (words: readonly string[], path: string): number =>
  words.length ? fit(words, nameOf(path).toLowerCase(), path.toLowerCase(), formsOf) : 0;

/** The categories that have every typed word. */
export function findCategories(all: readonly Category[], typed: string): Category[] {
  const words = typedWords(typed);
  return bestFirst(all, ({ path }) => fitOf(words, path));
}

/** The categories that have some word of a product's name. */
export function suggestCategories(all: readonly Category[], product: string): Category[] {
  const words = typedWords(product).filter(({ length }) => length > 2);
  return bestFirst(all, ({ path }) => words.reduce((sum, word) => sum + fitOf([word], path), 0));
}

const namesIn = (path: string): string[] =>
  path
    .toLowerCase()
    .split(/[›>]/)
    .map((name) => name.trim())
    .filter(Boolean);

/** The category that somebody's words name: the last name has to be the same, of several the one with most names in common. */
export function namedCategory(all: readonly Category[], words: string): Category | undefined {
  const named = namesIn(words);
  return bestFirst(all, ({ path }) => {
    const names = namesIn(path);
    return names.at(-1) === named.at(-1) ? names.filter((name) => named.includes(name)).length : 0;
  })[0];
}
