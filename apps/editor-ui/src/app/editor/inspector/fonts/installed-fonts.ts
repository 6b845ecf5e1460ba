interface FontAccess {
  /** Missing where a browser keeps the computer's fonts to itself. */
  queryLocalFonts?(): Promise<readonly { family: string }[]>;
}

/** Systems mark so what is not meant for texts: their own fonts, and fonts for upright lines. */
const HIDDEN = /^[.@]/;

/** The families that are installed on this computer. */
export async function installedFonts(): Promise<string[]> {
  const files = (await (window as FontAccess).queryLocalFonts?.().catch(() => [])) ?? [];
  return [...new Set(files.map(({ family }) => family))].filter((family) => family && !HIDDEN.test(family));
}
