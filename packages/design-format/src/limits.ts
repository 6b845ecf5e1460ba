/** So many characters may stand in one text. A page full of the smallest print has fewer, and a window lays longer ones for minutes. */
export const MOST_CHARACTERS = 20_000;

/**
 * So many of each may a design list that came from elsewhere. Nobody has as many, a few kilobytes hold tens of thousands, and
 * panels, rulers and timelines would be busy showing them for minutes.
 */
export const MOST_LISTED = {
  pages: 5000,
  /** Of all its texts together: more than several novels have. */
  letters: 5_000_000,
  guides: 1000,
  /** Questions for buyers, and all answers that these let choose from. */
  questions: 1000,
  answers: 5000,
  tracks: 500,
  scenes: 2000,
} as const;

/** So many designs does one recipe make. */
export const MOST_DESIGNS = 100;

/** The longest side of a page, of what lies on it and of its letters, in pixels. */
export const LONGEST_SIDE = 20_000;

/** How many pixels a picture may have. A few kilobytes may hold more than either. */
export const PICTURE_PIXELS = {
  /** One with more, which few cameras make, isn't drawn whole in the window: that would take seconds, and up to a gigabyte. */
  drawnWhole: 70e6,
  /** One with more can't be added: our reader doesn't take it, and it would take all memory. */
  most: 268e6,
} as const;

/** Refuses words that are too long for a text; `what` begins the sentence. */
export function tooLong(words: string, what: string): string | null {
  if (words.length <= MOST_CHARACTERS) return null;
  const [given, most] = [words.length, MOST_CHARACTERS].map((count) => count.toLocaleString('en'));
  return `${what} ${given} characters long. One text can have up to ${most}: divide it into several.`;
}
