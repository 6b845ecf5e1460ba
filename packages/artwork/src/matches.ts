import { foldText } from '@vantelle/design-format/fold-text';

/** The words of a search. Single letters say nothing, while one sign may be a whole word in Chinese. */
export const searchWords = (typed: string): string[] =>
  foldText(typed)
    .split(/[^\p{L}\p{M}\p{N}]+/u)
    .filter((word) => word.length > 1 || /[^a-z0-9]/.test(word));

/**
 * Whether every word, or its singular, begins a word of a text, so that "cat" finds cats but no locations, and "table" no
 * vegetables. Within the words of a name longer ones count, too: "berry" finds a strawberry.
 */
export function matches(words: readonly string[], text: string, name = ''): boolean {
  const said = ` ${foldText(text)}`;
  const called = foldText(name);
  const occurs = (word: string): boolean =>
    new RegExp(`[^a-z0-9]${word}`).test(said) || (word.length >= 5 && called.includes(word));
  return words.every((word) => formsOf(word).some(occurs));
}

/** A word and its singulars. */
export const formsOf = (word: string): string[] => [word, ...singulars(word)];

/** The longest ending that leaves three letters goes: "frames" finds "frame", "ties" finds "tie" and not every t. */
function singulars(word: string): string[] {
  const ending = ['ies', 'es', 's'].find((end) => word.endsWith(end) && word.length >= end.length + 3);
  if (!ending) return [];
  const stem = word.slice(0, -ending.length);
  if (ending === 's') return [stem];
  return [stem, `${stem}${ending.slice(0, -1)}`, ...(ending === 'ies' ? [`${stem}y`] : [])];
}
