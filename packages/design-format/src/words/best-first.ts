import { foldText } from './fold-text.ts';

export const typedWords = (typed: string): string[] => foldText(typed).split(/\s+/).filter(Boolean);

const LETTER = /[\p{L}\p{N}]/u;

/** How a text has a word, both folded: 3 as a word, 2 at the beginning of one, 1 within one, 0 not at all. */
function closeness(word: string, text: string): number {
  let best = 0;
  for (let at = text.indexOf(word); at >= 0 && best < 3; at = text.indexOf(word, at + 1)) {
    const begins = !LETTER.test(text[at - 1] ?? '');
    const ends = !LETTER.test(text[at + word.length] ?? '');
    best = Math.max(best, begins ? (ends ? 3 : 2) : 1);
  }
  return best;
}

/**
 * How well something has all the words, by its name and by what else is said of it; 0 when one is
 * missing. Names count double, words that follow one another as they were typed count more, and what is called just
 * that comes before all others. `formsOf`: what else a word may be written like.
 */
export function fit(
  words: readonly string[],
  name: string,
  more = '',
  formsOf = (word: string): readonly string[] => [word],
): number {
  const called = foldText(name);
  const said = foldText(more);
  const each = words.map((word) =>
    Math.max(...formsOf(word).flatMap((form) => [2 * closeness(form, called), closeness(form, said)])),
  );
  if (each.includes(0)) return 0;
  const phrase = words.length > 1 ? closeness(words.join(' '), `${called} ${said}`) : 0;
  const names = called.split(' ');
  const isItsName =
    names.length === words.length && words.every((word, at) => formsOf(word).includes(names[at]!));
  return each.reduce((sum, one) => sum + one, 1 + phrase + Number(isItsName));
}

/** The items that fit at all, the best first; those that fit alike keep their order. */
export function bestFirst<Item>(items: readonly Item[], fitOf: (item: Item) => number): Item[] {
  return items
    .map((item) => ({ item, fits: fitOf(item) }))
    .filter(({ fits }) => fits > 0)
    .toSorted((one, other) => other.fits - one.fits)
    .map(({ item }) => item);
}
