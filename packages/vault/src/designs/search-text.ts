const MAX_TEXT = 20_000;
const MAX_WORDS = 32;

/** The words inside a design: its texts and the names of its layers. */
export function extractText(document: { pages?: unknown }): string {
  const found: string[] = [];
  const seen = new Set<object>();
  let length = 0;
  const add = (text: string): void => {
    const words = text.replace(/\s+/g, ' ').trim();
    if (!words) return;
    found.push(words);
    length += words.length + 1;
  };
  const walk = (value: unknown): void => {
    if (typeof value !== 'object' || value === null || length > MAX_TEXT || seen.has(value)) return;
    seen.add(value);
    for (const [key, inner] of Object.entries(value)) {
      if (typeof inner !== 'string') walk(inner);
      else if (!Array.isArray(value) && (key === 'text' || key === 'qtvName')) add(inner);
    }
  };
  walk(document.pages);
  return found.join(' ').slice(0, MAX_TEXT);
}

// What the index takes for a word: a letter or digit, then letters, digits and marks.
const WORD = /[\p{L}\p{N}\p{Co}][\p{L}\p{N}\p{Co}\p{M}]*/gu;
const SHORT_WORD = /^[\p{Script=Latin}\p{N}]{1,2}$/u;

/** What the person typed as a query for the index: designs with all the words, of which the last may be unfinished. */
export function toMatchQuery(typed: string): string | null {
  const words = typed.match(WORD)?.slice(0, MAX_WORDS);
  const last = words?.pop();
  if (!words || last === undefined) return null;
  return [...words.map((word) => `"${word}"`), unfinished(last)].join(' AND ');
}

/** One or two letters begin too many words to look for them in every text: they are completed in names only. */
function unfinished(word: string): string {
  if (SHORT_WORD.test(word)) return `(name : "${word}"* OR "${word}")`;
  return `(${[`"${word}"*`, ...completions(word).map((whole) => `"${whole}"`)].join(' OR ')})`;
}

const ENDINGS = ['ing', 'ed', 'ion', 'ation', 'ment', 'ness', 'ful', 'al', 'ive'];

/**
 * Words as they may go on. The index holds stems: "weddin" begins no stem, since "wedding" stands there as "wed".
 */
function completions(word: string): string[] {
  const begun = (ending: string): string[] => {
    for (let length = ending.length - 1; length > 0; length--) {
      if (word.endsWith(ending.slice(0, length))) return [word + ending.slice(length)];
    }
    return [];
  };
  const doubled = /([a-z])\1$/i.test(word) ? [`${word}ing`] : [];
  return [...ENDINGS.flatMap(begun), ...doubled];
}
