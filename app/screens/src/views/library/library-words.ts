import type { LibraryRow } from '@vantelle/host-bridge';

export { counted } from '../../controls/words-and-numbers/counted.ts';

type Dated = Pick<LibraryRow, 'createdAt' | 'importedAt'>;

const DAY = { month: 'short', day: 'numeric' } as const;
const THIS_YEAR = new Intl.DateTimeFormat('en-US', DAY);
const OTHER_YEAR = new Intl.DateTimeFormat('en-US', { ...DAY, year: 'numeric' });
const IN_FULL = new Intl.DateTimeFormat('en-US', { dateStyle: 'full', timeStyle: 'short' });

function madeAt({ createdAt, importedAt }: Dated): Date | null {
  const time = new Date(createdAt || importedAt || NaN);
  return Number.isNaN(time.getTime()) ? null : time;
}

/** Such as "Nov 19", with the year when it is another one; empty when the date isn't known. */
export function shortDate(design: Dated): string {
  const time = madeAt(design);
  if (!time) return '';
  return (time.getFullYear() === new Date().getFullYear() ? THIS_YEAR : OTHER_YEAR).format(time);
}

/** The day and the time in full; empty when the date isn't known. */
export function createdOn(design: Dated): string {
  const time = madeAt(design);
  return time ? IN_FULL.format(time) : '';
}

export interface ExcerptPart {
  text: string;
  matched: boolean;
}

/** How much stands before the first word that matched: a card has one short line for the excerpt. */
const LEAD = 14;

function shortened(excerpt: string): string {
  const match = excerpt.search(/\[(?!\u2060)/);
  if (match <= LEAD) return excerpt;
  // Whole words only.
  const [, ...words] = excerpt.slice(match - LEAD, match).split(' ');
  return `…${words.join(' ')}${excerpt.slice(match)}`;
}

/** A search's excerpt, cut where "[" and "]" mark the words that matched; brackets of the design's own have U+2060 behind them. */
export const excerptParts = (excerpt: string): ExcerptPart[] =>
  shortened(excerpt)
    .split(/(\[(?!\u2060)[^[\]]*\])/)
    .filter(Boolean)
    .map((text) =>
      /^\[(?!\u2060).*\]$/s.test(text)
        ? { text: text.slice(1, -1), matched: true }
        : { text, matched: false },
    );
