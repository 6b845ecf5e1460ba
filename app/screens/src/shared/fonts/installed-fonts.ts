import type { FontRegistry } from '../../services/media/font-registry.ts';

interface FontFile {
  family: string;
  blob(): Promise<Blob>;
}

interface FontAccess {
  /** Missing where a browser keeps the computer's fonts to itself. */
  queryLocalFonts?(): Promise<readonly FontFile[]>;
}

/** Systems mark so what is not meant for texts: their own fonts, and fonts for upright lines. */
const HIDDEN = /^[.@]/;

/** Each font that is looked at for the first time takes some milliseconds; the window goes on between so many. */
const AT_ONCE = 4;

/** The families that were looked at, and whether texts in them are drawn in them. */
const known = new Map<string, boolean>();

/**
 * Systems also list families for which they give the browser a file of a kind that it doesn't draw. A font without
 * Latin letters looks the same at first, but its own file has none either.
 */
async function isDrawn(file: FontFile, fonts: Pick<FontRegistry, 'installed'>): Promise<boolean> {
  const { family } = file;
  if (fonts.installed(family)) return true;
  const name = `file of ${family}`;
  const face = await file
    .blob()
    .then((content) => content.arrayBuffer())
    .then((bytes) => new FontFace(name, bytes).load())
    .catch(() => null);
  if (!face) return false;
  document.fonts.add(face);
  const hasLetters = fonts.installed(name);
  document.fonts.delete(face);
  return !hasLetters;
}

/** The families that are installed on this computer, and that the browser can draw. */
export async function installedFonts(fonts: Pick<FontRegistry, 'installed'>): Promise<string[]> {
  const files = (await (window as FontAccess).queryLocalFonts?.().catch(() => [])) ?? [];
  const families = new Map(files.map((file) => [file.family, file]));
  for (const [family, file] of families) {
    if (!family || HIDDEN.test(family)) families.delete(family);
    else if (!known.has(family)) {
      known.set(family, await isDrawn(file, fonts));
      if (known.size % AT_ONCE === 0) await new Promise((resolve) => setTimeout(resolve));
    }
  }
  return [...families.keys()].filter((family) => known.get(family));
}
