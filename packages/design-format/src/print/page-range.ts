import { foldText } from '../words/fold-text.ts';

/**
 * The pages that a typed range such as "1-3, 5" names, as ascending indexes from 0; a blank range names every page.
 * Fails with a sentence for the person when the range can't be read or names no page.
 */
export function parsePageRange(range: string | null | undefined, count: number): number[] {
  const typed = range ?? '';
  if (typed.trim() === '') return Array.from({ length: count }, (_, index) => index);
  const chosen = new Set<number>();
  for (const part of typed.split(/[,،、，]/)) {
    const [first, last] = readPart(part);
    // Only the pages that exist are walked, however large the typed numbers are.
    for (let page = Math.max(first, 1); page <= Math.min(last, count); page++) chosen.add(page - 1);
  }
  if (chosen.size === 0) throw new Error(`No pages in "${typed}": the design has ${count}`);
  return [...chosen].sort((a, b) => a - b);
}

function readPart(part: string): [first: number, last: number] {
  const match = /^\s*(\d+)\s*(?:[-–—]\s*(\d+)\s*)?$/.exec(foldText(part));
  if (!match) throw new Error(`"${part.trim()}" is not a page or a range like 2-4`);
  const start = Number(match[1]);
  const end = Number(match[2] ?? match[1]);
  return [Math.min(start, end), Math.max(start, end)];
}
