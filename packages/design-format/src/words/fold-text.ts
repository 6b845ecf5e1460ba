import { languageOf } from './text-case.ts';

/** Letters that aren't a plain one with a mark, and what people write who lack their key. */
const LETTERS: Readonly<Record<string, string>> = {
  ß: 'ss',
  æ: 'ae',
  œ: 'oe',
  ø: 'o',
  ł: 'l',
  đ: 'd',
  ð: 'd',
  þ: 'th',
  ħ: 'h',
  ı: 'i',
  ς: 'σ',
  ٱ: 'ا',
  ى: 'ي',
  ی: 'ي',
  ک: 'ك',
  ة: 'ه',
  '’': "'",
  ʼ: "'",
};
const SPECIAL = new RegExp(`[${Object.keys(LETTERS).join('')}]`, 'gu');

/**
 * Accents, vowel points and signs that nobody sees. The vowels of Hindi or Thai and the voiced sounds of Japanese are marks,
 * too, but tell words apart.
 */
const MARKS = /(?=\p{M})[\u0300-\u06ff]|\p{Cf}|\u093c|\u0640/gu;
const KATAKANA = /[ァ-ヶヽヾ]/gu;
const TO_HIRAGANA = 0x60;
const ARABIC_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]/g;
const OTHER_LETTER = /\P{ASCII}/u;

/** Japanese has two ways to write each sound. */
export const hiragana = (text: string): string =>
  text.replace(KATAKANA, (sign) => String.fromCharCode(sign.charCodeAt(0) - TO_HIRAGANA));

/** A text as searches compare it: "Straße", "STRASSE" and "strasse" are the same, and so are "Café" and "cafe". */
export function foldText(text: string): string {
  if (!OTHER_LETTER.test(text)) return text.toLowerCase();
  return hiragana(text.normalize('NFKD'))
    .replace(MARKS, '')
    .toLowerCase()
    .replace(SPECIAL, (letter) => LETTERS[letter]!)
    .replace(ARABIC_DIGITS, (digit) => String(digit.charCodeAt(0) & 15))
    .normalize('NFC');
}

/** Small letters. Turkish has two kinds of I, so texts in that language get theirs. */
export const smallLetters = (text: string): string => text.toLocaleLowerCase(languageOf(text));

/** The parts of a text that has commas between them, in whatever language they are. */
export const splitAtCommas = (text: string): string[] =>
  text
    .split(/[,،、，]/u)
    .map((part) => part.trim())
    .filter(Boolean);

/** The order of names in a list, as the person's language has it. */
export const compareNames = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' }).compare;
