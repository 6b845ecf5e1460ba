import type { DesignName } from '../records.ts';
import { namedHashes } from './links.ts';

/** Somebody who names stored files, by their hashes and by the ids of fonts; null where it can't be told in full. */
export interface Naming extends DesignName {
  names: ReadonlySet<string> | null;
}

/** The library's fonts that a text names, as it writes them. */
export const fontsNamedIn = (text: string): Set<string> => new Set(text.match(/qtvFont[0-9a-f]{24}/gi));

export function namesIn(text: string): Set<string> {
  const fonts = [...fontsNamedIn(text)];
  return new Set([...namedHashes(text), ...fonts.map((font) => font.toLowerCase())]);
}
