import { bestFirst, fit, typedWords } from '@vantelle/design-format/best-first';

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
