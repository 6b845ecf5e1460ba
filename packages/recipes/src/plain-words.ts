import { REFERENCE } from './checker.ts';

/** The same words without what makes them look like a link or the path of a file: "Name: Emma" becomes "Name Emma". */
export function plainWords(written: string): string {
  let words = written.trim();
  while (REFERENCE.test(words))
    words = words.replace(/^([a-z][a-z\d+.-]*):/i, '$1 ').replace(/^[\s./~\\]+/, '');
  return words.replace(/\s+/g, ' ');
}
