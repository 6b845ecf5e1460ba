import { isMac } from '../../controls/keys-and-pointer/keys.ts';

/** The keys that take a step back. */
export const UNDO_KEYS = isMac ? '⌘Z' : 'Ctrl+Z';

/** Said after a change that people may not have meant. */
export const TAKES_IT_BACK = `${UNDO_KEYS} takes it back.`;

/** A name that fits into a sentence. */
export const shortName = (name: string, longest = 40): string =>
  name.length > longest ? `${name.slice(0, longest - 1).trimEnd()}…` : name;

/** What is said of something that was deleted: its name, or how many there were. */
export const goneWords = (what: string): string => `${what} deleted. ${TAKES_IT_BACK}`;
