import { foldText } from '@vantelle/design-format/fold-text';

/** The words of a search. Single letters say nothing, while one sign may be a whole word in Chinese. */
export const searchWords = (typed: string): string[] =>
  foldText(typed)
    .split(/[^\p{L}\p{M}\p{N}]+/u)
    .filter((word) => word.length > 1 || /[^a-z0-9]/.test(word));

/** Whether every word, or its singular, occurs in a text. */
export function matches(words: readonly string[], text: string): boolean {
  const searched = ` ${foldText(text)}`;
  return words.every((word) => formsOf(word).some((form) => occurs(form, searched)));
}

/** A word and its singulars. */
export const formsOf = (word: string): string[] => [word, ...singulars(word)];

/** Short words must begin a word: "cat" finds cats, but no locations. */
const occurs = (word: string, text: string): boolean =>
  word.length < 5 ? new RegExp(`[^a-z0-9]${word}`).test(text) : text.includes(word);

/** The longest ending that leaves three letters goes: "frames" finds "frame", "ties" finds "tie" and not every t. */
function singulars(word: string): string[] {
  const ending = ['ies', 'es', 's'].find((end) => word.endsWith(end) && word.length >= end.length + 3);
  if (!ending) return [];
  const stem = word.slice(0, -ending.length);
  if (ending === 's') return [stem];
  return [stem, `${stem}${ending.slice(0, -1)}`, ...(ending === 'ies' ? [`${stem}y`] : [])];
}
