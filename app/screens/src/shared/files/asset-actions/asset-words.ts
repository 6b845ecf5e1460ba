import { counted } from '../../../controls/words-and-numbers/counted.ts';
import type { AssetEntry, UsedBy } from './asset-entry.ts';

const STORED_FILE = /\/([0-9a-f]{16,128})\.[a-z\d]{1,6}(?=$|[?#])/i;

/** The hashes that addresses of stored files carry, each once. */
export const hashesIn = (addresses: readonly string[]): string[] => [
  ...new Set(addresses.flatMap((address) => STORED_FILE.exec(address)?.[1] ?? [])),
];

/** Whole kilobytes, as all lists give sizes. */
export const kilobytes = (bytes: number): string => `${Math.round(bytes / 1024)} KB`;

/** Names as a sentence lists them; long lists end in a count. */
export function namesOf(names: readonly string[], most = 5): string {
  const shown = names.slice(0, most);
  const more = names.length - shown.length;
  if (more) return `${shown.join(', ')} and ${more} more`;
  return [shown.slice(0, -1).join(', '), ...shown.slice(-1)].filter(Boolean).join(' and ');
}

export const factsOf = ({ ext, bytes }: AssetEntry): string =>
  [ext.toUpperCase(), bytes && kilobytes(bytes)].filter(Boolean).join(' · ');

export const usedWords = (usedBy: UsedBy): string =>
  `It is used in ${counted(usedBy.length, 'design')}: ${namesOf(usedBy.map(({ name }) => name))}.`;
