/** What can go wrong with longer words, in the order of how bad it is, with how much of it nobody sees. */
export const PROBLEMS = {
  changed: { least: 0, words: 'is not as at first once it has its own words again' },
  page: { least: 0.01, words: 'of the words stand beyond the page' },
  words: { least: 0.06, words: 'of the smaller text lie on another one' },
  ground: { least: 0.04, words: 'of the words stand beyond the shape that they lie on' },
  marks: { least: 0.25, words: 'of the words and of a shape beside them lie on each other' },
  small: { least: 0.4, words: 'smaller letters' },
  column: { least: 0.012, words: 'of the page between lines that stood at one edge' },
  uneven: { least: 0.25, words: 'between the letters of lines that were equally large' },
} as const;

export interface Problem {
  what: keyof typeof PROBLEMS;
  /** 0 to 1. */
  much: number;
  /** The words that it is about. */
  who: string;
}
