import { walkProperties } from '@vantelle/design-format';

/** The name of a stored file, and the id of a font of the library. */
const NAMES = /[0-9a-f]{64}(?=\.)|qtvFont[0-9a-f]{24}/gi;

/** The stored files and the library's fonts that records name, however deep. What they share is read once. */
export function namedFiles(records: unknown): string[] {
  const names = new Set<string>();
  walkProperties(records, (_owner, _key, value) => {
    for (const text of [value].flat())
      if (typeof text === 'string') for (const [name] of text.matchAll(NAMES)) names.add(name);
  });
  return [...names];
}
