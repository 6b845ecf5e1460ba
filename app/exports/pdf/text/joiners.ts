import type { Letter } from './pen.ts';

type Parts = (Letter | string)[];

/** Signs that nobody sees, by their codes: they join letters, or say in which direction a text runs. */
const UNSEEN = new Set(['200D', '2066', '2067', '2069']);
const MEANING = /(?<=\/ActualText <FEFF)(?:[\dA-F]{4})+(?=>)/;

/** What a mark says its letters mean, without such signs. */
const cleaned = (mark: string): string =>
  mark.replace(MEANING, (codes) => codes.replace(/.{4}/g, (code) => (UNSEEN.has(code) ? '' : code)));

/** The parts of a text without the signs that only its drawing needed: they would lie between the letters of a word. */
export function withoutJoiners(parts: Parts): Parts {
  if (parts.every((part) => typeof part !== 'string' || cleaned(part) === part)) return parts;
  const kept: Parts = [];
  let isDropping = false;
  for (const part of parts) {
    const mark = typeof part === 'string' ? cleaned(part) : '';
    isDropping ||= mark.includes('<FEFF>');
    if (!isDropping) kept.push(mark || part);
    if (mark.includes('EMC')) isDropping = false;
  }
  return kept;
}
