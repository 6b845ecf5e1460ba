import { readFileSync } from 'node:fs';

const LINE = /^\s*PIXABAY_API_KEY\s*=\s*["']?([^"'\s]*)/m;

/** The key for the stock-photo search that a release carries: set for the build, or in a file that is named for it. */
export function stockKey(): string {
  const { PIXABAY_API_KEY: set, PELLU_STOCK_KEYS_FILE: file } = process.env;
  const key = set || (file ? (LINE.exec(readFileSync(file, 'utf8'))?.[1] ?? '') : '');
  // Never the key itself: what a build says is kept and passed on.
  if (key) console.log(`Pixabay key: built in (${key.length} characters)`);
  return key;
}
