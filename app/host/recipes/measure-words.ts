import fs from 'node:fs';
import type { WordWidth } from '@vantelle/recipes/element-setting';
import { wordWidths } from '@vantelle/design-format/fonts/word-width';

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
  const read = new Map<string, (word: string) => number>();
  const measureOf = (family: string): ((word: string) => number) => {
    const bytes = bytesOf(files.get(family));
    return (bytes && wordWidths(bytes)) ?? (() => 0);
  };
  return (family, word) => {
    const known = read.get(family) ?? measureOf(family);
    read.set(family, known);
    return known(word);
  };
}
