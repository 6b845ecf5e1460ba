import fs from 'node:fs';
import type { WordWidth } from '@vantelle/recipes/element-setting';
import { wordWidth } from '@vantelle/design-format/word-width';

const bytesOf = (file?: string | null): Uint8Array | null => {
  try {
    return file ? fs.readFileSync(file) : null;
  } catch {
    return null;
  }
};

/** Measures words in fonts of the library; those of a font that can't be read have no width. */
export function measureWords(fonts: readonly { family: string; file?: string | null }[]): WordWidth {
  const files = new Map(fonts.map(({ family, file }) => [family, file]));
  const read = new Map<string, Uint8Array | null>();
  return (family, word) => {
    if (!read.has(family)) read.set(family, bytesOf(files.get(family)));
    const bytes = read.get(family);
    return (bytes && wordWidth(bytes, word)) ?? 0;
  };
}
