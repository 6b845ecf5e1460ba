export type TextCase = 'upper' | 'lower' | 'title';

/** A letter that begins a word; an apostrophe begins one only when no letter stands before it. */
const WORD_START = /(^|[\s\-—("]|(?<!\p{L})['’])(\p{L})/gu;

/** Letters that only Turkish and its neighbours write, where i and ı are two letters in capitals, too. */
const TURKISH = /[İıĞğ]/;
/** Turkish has ş, too, but so do Kurdish, Turkmen and older Romanian texts, where I is the capital of i. */
const SHARED = /ş/i;
const OTHERS = /[ăţêîûäňýž]/i;
const OTHER_SYSTEMS = /^(ro|mo|ku|kmr|tk)\b/;

/** The language of a text that is written in Turkish letters; undefined for every other text. */
export function turkishOf(
  text: string,
  system = new Intl.Collator().resolvedOptions().locale,
): 'tr' | undefined {
  const isShared = SHARED.test(text) && !OTHERS.test(text) && !OTHER_SYSTEMS.test(system);
  return TURKISH.test(text) || isShared ? 'tr' : undefined;
}

/** The text in another case, by its own language where that can be seen. It can become longer: ß is SS in capitals. */
export function inCase(text: string, mode: TextCase, language = turkishOf(text)): string {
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
