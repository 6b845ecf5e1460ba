export type TextCase = 'upper' | 'lower' | 'title';

/** A letter that begins a word; an apostrophe begins one only when no letter stands before it. */
const WORD_START = /(^|[\s\-—("]|(?<!\p{L})['’])(\p{L})/gu;

/** Letters that only Turkish and its neighbours write, where i and ı are two letters in capitals, too. */
const TURKISH = /[İıĞğ]/;

/** The language of a text, where that can be seen; else that of the system counts. */
const languageOf = (text: string): string | undefined => (TURKISH.test(text) ? 'tr' : undefined);

/** The text in another case. It can become longer: ß is SS in capitals. */
export function inCase(text: string, mode: TextCase, language = languageOf(text)): string {
  if (mode === 'upper') return text.toLocaleUpperCase(language);
  const small = text.toLocaleLowerCase(language);
  return mode === 'lower'
    ? small
    : small.replace(
        WORD_START,
        (_match, before: string, letter: string) => before + letter.toLocaleUpperCase(language),
      );
}

/** The case that a whole text is written in; null for a mixture, and for a text without letters. */
export function caseOf(text: string): TextCase | null {
  const [upper, lower] = [inCase(text, 'upper'), inCase(text, 'lower')];
  if (upper === lower) return null;
  if (text === upper) return 'upper';
  if (text === lower) return 'lower';
  return text === inCase(text, 'title') ? 'title' : null;
}
