import fs from 'node:fs';
import type { WordWidth } from '@vantelle/design-format/recipe/elements';
import type { Font } from 'fontkit';

/** Measures words in fonts of the library; those of a font that can't be read have no width. */
export async function measureWords(
  fonts: readonly { family: string; file?: string | null }[],
): Promise<WordWidth> {
  const { create } = await import('fontkit');
  const files = new Map(fonts.map(({ family, file }) => [family, file]));
  const open = new Map<string, Font | null>();
  const read = (family: string): Font | null => {
    const file = files.get(family);
    try {
      const found = file ? create(fs.readFileSync(file)) : null;
      return found && 'layout' in found ? found : null;
    } catch {
      return null;
    }
  };
  return (family, word) => {
    if (!open.has(family)) open.set(family, read(family));
    const font = open.get(family);
    return font ? font.layout(word).advanceWidth / font.unitsPerEm : 0;
  };
}
