import { asTrueType } from './true-type.ts';

/** Fonts that were made anew for print, by their addresses; null where the file is printed as it is. */
const made = new Map<string, Promise<ArrayBuffer | null>>();
const shown: FontFace[] = [];

async function printable(address: string): Promise<ArrayBuffer | null> {
  const answer = await fetch(address);
  return answer.ok ? asTrueType(await answer.arrayBuffer()) : null;
}

/** Takes the fonts away that only the sheets have. */
export function hideSheetFonts(): void {
  for (const face of shown.splice(0)) document.fonts.delete(face);
}

/** Lets the sheets that a style belongs to use fonts that stay fonts in a PDF. Of two of one name the later counts. */
export async function showSheetFonts(style: HTMLStyleElement): Promise<void> {
  const rules = [...(style.sheet?.cssRules ?? [])].filter((rule) => rule instanceof CSSFontFaceRule);
  await Promise.all(
    rules.map(async ({ style: said }) => {
      const [, address] = /url\("([^"]+\.otf)"\)/i.exec(said.getPropertyValue('src')) ?? [];
      if (!address) return;
      const making = made.get(address) ?? printable(address).catch(() => null);
      made.set(address, making);
      const file = await making;
      if (!file) return;
      const face = new FontFace(said.getPropertyValue('font-family'), file);
      await face.load();
      document.fonts.add(face);
      shown.push(face);
    }),
  );
}
