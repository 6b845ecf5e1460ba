import type { Font } from 'fontkit';
import { type FontInFile, readFontFile } from './font-file.ts';

/** A font file of the computer. */
export interface ComputerFont extends FontInFile {
  family: string;
  blob(): Promise<Blob>;
}

declare global {
  interface Window {
    /** Missing where a browser keeps the computer's fonts to itself. */
    queryLocalFonts?(): Promise<ComputerFont[]>;
  }
}

/** The font files of the computer, as far as the browser tells. */
export const installedFonts = async (): Promise<ComputerFont[]> =>
  (await window.queryLocalFonts?.().catch(() => [])) ?? [];

export interface Cut {
  isBold: boolean;
  isItalic: boolean;
}

/** The name under which the file of one cut of a family is kept. */
export const cutName = (family: string, { isBold, isItalic }: Cut): string =>
  `${family}/${isBold ? 'bold' : ''}${isItalic ? 'italic' : ''}`;

/** How files call the four cuts that texts can have. */
const CUTS: readonly (Cut & { called: RegExp })[] = [
  { isBold: false, isItalic: false, called: /^(regular|book|roman|normal|)$/i },
  { isBold: true, isItalic: false, called: /^bold$/i },
  { isBold: false, isItalic: true, called: /^(italic|oblique)$/i },
  { isBold: true, isItalic: true, called: /^bold ?(italic|oblique)$/i },
];

const readFont = async (file: ComputerFont): Promise<Font> =>
  readFontFile(await (await file.blob()).arrayBuffer(), file);

/**
 * The fonts of one of the computer's families: by its name, and each of its cuts, or a single one. A file may have 20 MB,
 * so that no more are read than that takes.
 */
export async function readFamily(
  family: string,
  installed: readonly ComputerFont[],
  single?: Cut,
): Promise<Map<string, Font>> {
  const found = new Map<string, Font>();
  const files = installed.filter((font) => font.family.toLowerCase() === family.toLowerCase());
  for (const cut of CUTS) {
    if (single && found.size && cutName(family, cut) !== cutName(family, single)) continue;
    const file = files.find(({ style }) => cut.called.test(style));
    const font = file && (await readFont(file).catch(() => null));
    if (!font) continue;
    found.set(cutName(family, cut), font);
    if (!found.has(family)) found.set(family, font);
  }
  return found;
}
