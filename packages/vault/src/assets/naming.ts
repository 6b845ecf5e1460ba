import type { DesignName } from '../records.ts';
import { namedHashes } from './links.ts';

/** Somebody who names stored files, by their hashes and by the ids of fonts; null where it can't be told in full. */
export interface Naming extends DesignName {
  names: ReadonlySet<string> | null;
}

export function namesIn(text: string): Set<string> {
  const fonts = text.match(/qtvFont[0-9a-f]{24}/gi) ?? [];
  return new Set([...namedHashes(text), ...fonts.map((font) => font.toLowerCase())]);
}
