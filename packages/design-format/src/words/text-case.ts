export type TextCase = 'upper' | 'lower' | 'title';

/** A letter that begins a word; an apostrophe begins one only when no letter stands before it. */
const WORD_START = /(^|[\s\-–—"«»‹›\p{Ps}]|“|(?<!\p{L})['’‘])(\p{L})/gu;

/** Letters that only Turkish and its neighbours write, where i and ı are two letters in capitals, too. */
const TURKISH = /[İıĞğƏə]/;
/** Turkish has ş, too, but so do Kurdish, Turkmen and older Romanian texts, where I is the capital of i. */
const SHARED = /ş/i;
const OTHERS = /[ăţêîûäňýž]/i;
const WRITE_SHARED = /^(?:(tr|az)|ro|mo|ku|kmr|tk)\b/;
/** What Turkish words never have. */
const FOREIGN = /[qwx]|[cpst]h|ck|ee|oo|tion/i;

const GREEK = /\p{Script=Greek}/u;

/** The languages that a person reads, the preferred one first. */
const ownLanguages = (): readonly string[] =>
  globalThis.navigator?.languages ?? [new Intl.Collator().resolvedOptions().locale];

function isTurkish(text: string, own: readonly string[]): boolean {
  if (TURKISH.test(text)) return true;
  if (OTHERS.test(text)) return false;
  if (!SHARED.test(text)) return /^(?:tr|az)\b/.test(own[0] ?? '') && !FOREIGN.test(text);
  const [known] = own.flatMap((language) => WRITE_SHARED.exec(language) ?? []);
  return known === undefined || /^(?:tr|az)/.test(known);
}

/** The language by whose rules a text gets capitals and small letters: its letters tell, and else those that a person reads. */
export function languageOf(text: string, own = ownLanguages()): 'tr' | 'el' | 'en' {
  if (GREEK.test(text)) return 'el';
  return isTurkish(text, own) ? 'tr' : 'en';
}

/** A capital that begins a word. Greek ones keep their accent there, and lose it among other capitals. */
export const capitalOf = (letter: string, language: string): string =>
  letter.toLocaleUpperCase(language === 'el' ? 'en' : language);

/** The text in another case, by its own language where that can be seen. It can become longer: ß is SS in capitals. */
export function inCase(text: string, mode: TextCase, language = languageOf(text)): string {
  if (mode === 'upper') return text.toLocaleUpperCase(language);
  const small = text.toLocaleLowerCase(language);
  return mode === 'lower'
    ? small
    : small.replace(
        WORD_START,
        (_match, before: string, letter: string) => before + capitalOf(letter, language),
      );
}

/** The case that a whole text is written in; null for a mixture, and for a text without letters. */
export function caseOf(text: string): TextCase | null {
  const upper = inCase(text, 'upper');
  const lower = inCase(text, 'lower');
  if (upper === lower) return null;
  if (text === upper || text === capitalOf(text, languageOf(text))) return 'upper';
  if (text === lower) return 'lower';
  return text === inCase(text, 'title') ? 'title' : null;
}
