export type TextCase = 'upper' | 'lower' | 'title';

/** A letter that begins a word; an apostrophe begins one only when no letter stands before it. */
const WORD_START = /(^|[\s\-—("]|(?<!\p{L})['’])(\p{L})/gu;

/** The text in another case. A text whose length would change stays, so that letters keep their own styles. */
export function inCase(text: string, mode: TextCase): string {
  const changed = {
    upper: () => text.toUpperCase(),
    lower: () => text.toLowerCase(),
    title: () =>
      text
        .toLowerCase()
        .replace(WORD_START, (_match, before: string, letter: string) => before + letter.toUpperCase()),
  }[mode]();
  return changed.length === text.length ? changed : text;
}
