import type { DesignDocument } from '@vantelle/design-format';
import { foldText } from '@vantelle/design-format/words/fold-text';

const MAX_TEXT = 20_000;
/** So much of a design's words is looked at for that, blanks and all: a stranger's may have no end. */
const READ_TEXT = 10 * MAX_TEXT;
const MAX_WORDS = 32;

/** Lists and records within each other. Whatever works on a document goes into them step by step, and further down runs out of room. */
const MAX_DEPTH = 1000;

/** Stands before each name of a layer that a search may show. */
const NAME = '\u2063';
/** Stands before the names that are only searched. */
const HIDDEN = '\u2064';

/** Names that elements have by themselves. */
const GIVEN_NAME =
  /^(?:(?:i-?)?text(?: ?box)?|rect(?:angle)?|square|ellipse|circle|triangle|polygon|star|shield|line|dashed line|path|shape|group|image|picture|photo|video|frame|table|drawing|background|layer|element|object)?[\s_-]*\d*$/i;

/** Words as they are stored, without signs that stand for something here: nobody sees them in a design either. */
const joined = (parts: readonly string[]): string =>
  parts
    .join(' ')
    .slice(0, READ_TEXT)
    .replace(/[\u2061-\u2064]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/**
 * The words inside a design: its texts, then the names of its layers, of which people know only those that somebody gave to a
 * picture or shape. Fails for one that nothing could open.
 */
export function extractText({
  pages,
  timeline,
  collage,
}: Partial<Record<keyof DesignDocument, unknown>>): string {
  const words: string[] = [];
  const names: string[] = [];
  const hidden: string[] = [];
  const seen = new Set<object>();
  const walk = (value: Record<string, unknown> | unknown[], depth: number): void => {
    if (depth > MAX_DEPTH)
      throw new Error('The design has more groups within groups than Vantelle can open.');
    // Drawings are made of thousands of small lists of numbers: only objects are remembered.
    if (Array.isArray(value)) {
      for (const item of value) if (isContainer(item)) walk(item, depth + 1);
      return;
    }
    if (seen.has(value)) return;
    seen.add(value);
    for (const key in value) {
      const inner = value[key];
      if (isContainer(inner)) walk(inner, depth + 1);
      else if (typeof inner !== 'string') continue;
      else if (key === 'text') words.push(inner);
      else if (key === 'qtvName') {
        // A text is known by its words.
        const isKnown = typeof value.text !== 'string' && !GIVEN_NAME.test(inner.trim());
        (isKnown ? names : hidden).push(inner);
      }
    }
  };
  walk([pages, timeline, collage], 0);
  const shown = [joined(words), ...new Set(names.slice(0, MAX_TEXT).map((name) => joined([name])))].join(
    NAME,
  );
  const isEmpty = shown === '' && hidden.length === 0;
  return isEmpty ? '' : `${shown}${HIDDEN}${joined(hidden)}`.slice(0, MAX_TEXT);
}

/** What the index puts round the words that it has found. */
export const FOUND = ['\u2061', '\u2062'] as const;
const [BEGIN, END] = FOUND;
/** A word, or several that were found as one. */
const PIECE = new RegExp(`(?:${BEGIN}[^${END}]*${END}|\\S)+`, 'gu');
const LONGEST = 8;
const LEAD = 3;

/** Tells a bracket of the design's own from one that marks what was found; nobody sees it. */
const OWN = '\u2060';

/**
 * The line that tells why a search found a design, out of its text with the words marked that were found: "Dear [Anna]".
 * A bracket of the design's own has U+2060 behind it.
 */
export function excerptOf(marked: string): string {
  const [words = '', ...names] = marked.split(HIDDEN, 1)[0]!.split(NAME);
  const telling = [words, ...names].find((part) => part.includes(BEGIN)) ?? words;
  const pieces = telling.match(PIECE) ?? [];
  const found = pieces.findIndex((piece) => piece.includes(BEGIN));
  const start = Math.max(0, Math.min(found - LEAD, pieces.length - LONGEST));
  const end = start + LONGEST;
  const line = pieces
    .slice(start, end)
    .join(' ')
    .replaceAll('[', `[${OWN}`)
    .replaceAll(BEGIN, '[')
    .replaceAll(END, ']');
  return `${start > 0 ? '…' : ''}${line}${end < pieces.length ? '…' : ''}`;
}

function isContainer(value: unknown): value is Record<string, unknown> | unknown[] {
  return typeof value === 'object' && value !== null;
}

/** What a search looks at in one design. */
export interface SearchEntry {
  name: string;
  tags: string[];
  text: string;
}

/** Adds an entry with the row number that an expression gives. */
export const addEntryAt = (place: string): string => `
  INSERT INTO designs_fts (rowid, name, tags, content_text, other_words, design_id) VALUES (${place}, ?, ?, ?, ?, ?)`;

/** Japanese, Chinese, Thai and their neighbours write no spaces between words. */
const UNSPACED =
  /[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Thai}\p{sc=Lao}\p{sc=Khmer}\p{sc=Myanmar}ー]+/gu;

/** Every two signs that follow one another: a word anywhere in a line is then a row of such pairs. */
const pairs = (signs: readonly string[]): string[] => signs.slice(1).map((sign, at) => signs[at]! + sign);

/** A text as the index holds it: a search for a single sign finds it as the beginning of a pair, or at the end. */
export const indexed = (text: string): string =>
  foldText(text).replace(UNSPACED, (line) => {
    const signs = Array.from(line);
    return ` ${[...pairs(signs), signs.at(-1)].join(' ')} `;
  });

const OTHER_LETTER = /\P{ASCII}/u;

/** The words of an entry, as `addEntryAt` takes them. */
export function indexedWords({ name, tags, text }: SearchEntry): [string, string, string, string] {
  const others = OTHER_LETTER.test(text)
    ? text.split(/[ \u2064\u2063]/).filter((word) => OTHER_LETTER.test(word))
    : [];
  return [indexed(name), indexed(tags.join(' ')), text, indexed(others.join(' '))];
}

// What the index takes for a word: a letter or digit, then letters, digits and marks.
const WORD = /[\p{L}\p{N}\p{Co}][\p{L}\p{N}\p{Co}\p{M}]*/gu;
const SHORT_WORD = /^[\p{Script=Latin}\p{N}]{1,2}$/u;

/**
 * Arabic and Hebrew write “and”, “the”, “in” and “for” in one with the next word: who looks for a name means it with these,
 * too. Each is tried before a word, and those of the first list are taken off what is typed.
 */
const ATTACHED = [
  {
    letters: /^\p{Script=Arabic}{2}/u,
    article: /^(?:[وبف]?ال|لل)(?=\p{L}{3})/u,
    before: 'ال و وال ب بال ل لل ف',
  },
  { letters: /^\p{Script=Hebrew}{2}/u, article: /^וה(?=\p{L}{3})/u, before: 'ה ו וה ב ל מ ש כ' },
];

/** A word as the index may hold it, each as `write` asks for it. */
function anyForm(word: string, write: (form: string) => string): string {
  const script = ATTACHED.find(({ letters }) => letters.test(word));
  if (!script) return write(word);
  const bare = word.replace(script.article, '');
  const forms = new Set([word, bare, ...script.before.split(' ').map((before) => before + bare)]);
  return `(${[...forms].map(write).join(' OR ')})`;
}

/** What the person typed as a query for the index: designs with all the words, of which the last may be unfinished. */
export function toMatchQuery(typed: string): string | null {
  return withLastWord(typed, (word) =>
    // One or two letters begin too many words to look for them in every text: they are completed in names only.
    SHORT_WORD.test(word) ? `(name : "${word}"* OR "${word}")` : anyForm(word, (form) => `"${form}"*`),
  );
}

const ENDINGS = ['ing', 'ed', 'ion', 'ation', 'ment', 'ness', 'ful', 'al', 'ive'];

/**
 * The query for when `toMatchQuery` finds nothing: the index holds stems, and "weddin" begins none of them, since
 * "wedding" stands there as "wed". So the last word is tried with the endings that it may have been about to get.
 */
export function toCompletedQuery(typed: string): string | null {
  const begun = (word: string, ending: string): string[] => {
    for (let length = ending.length - 1; length > 0; length--) {
      if (word.endsWith(ending.slice(0, length))) return [word + ending.slice(length)];
    }
    return /([a-z])\1$/i.test(word) ? [word + ending] : [];
  };
  return withLastWord(typed, (word) => {
    const completions = ENDINGS.flatMap((ending) => begun(word, ending)).map((whole) => `"${whole}"`);
    return completions.length > 0 ? `(${completions.join(' OR ')})` : null;
  });
}

/** All the words as they are, which keeps them from acting as syntax, and the last one as `last` writes it. */
function withLastWord(typed: string, last: (word: string) => string | null): string | null {
  const words = wordsOf(typed);
  const final = words.length > 0 ? (unspaced(words.at(-1)!) ?? last(words.at(-1)!)) : null;
  return (
    final &&
    [...words.slice(0, -1).map((word) => unspaced(word) ?? anyForm(word, (form) => `"${form}"`)), final].join(
      ' AND ',
    )
  );
}

const wordsOf = (typed: string): string[] =>
  foldText(typed).replace(UNSPACED, ' $& ').match(WORD)?.slice(0, MAX_WORDS) ?? [];

/** The query for a word of a language without spaces, which may stand within a line; null for other words. */
function unspaced(word: string): string | null {
  if (word.replace(UNSPACED, '') !== '') return null;
  const signs = Array.from(word);
  return signs.length > 1 ? `"${pairs(signs).join(' ')}"` : `"${word}"*`;
}
