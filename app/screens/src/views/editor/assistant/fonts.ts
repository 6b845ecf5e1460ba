import { parseFontStack } from '@vantelle/design-format';
import { typedWords } from '@vantelle/design-format/words/best-first';
import { foldText } from '@vantelle/design-format/words/fold-text';
import type { LibraryFont, ToolAnswer } from '@vantelle/host-bridge';
import { isText } from '@vantelle/canvas-engine';
import { textIn } from '../../../services/tool-calls/arguments.ts';
import type { OpenPage } from '../page/open-page.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import type { PageCall } from './page-call.ts';

const MOST = 300;

type Face = Pick<LibraryFont, 'name' | 'family'>;

/** The font stack of each text on the page, bottom first. */
const stacksOn = (page: OpenPage): string[] =>
  page
    .pageElements()
    .filter(isText)
    .map((text) => (text as { fontFamily?: string }).fontFamily ?? '');

/** The fonts of the page's texts, each once, and those of the library. */
async function knownFonts(page: OpenPage): Promise<{ onPage: Face[]; library: Face[] }> {
  const platform = page.use(PLATFORM_BRIDGE);
  const fonts = page.use(FontRegistry);
  const library = (await platform.listFonts?.().catch(() => [])) ?? [];
  fonts.setLibrary(library);
  const families = new Set(stacksOn(page).flatMap((stack) => parseFontStack(stack)[0] ?? []));
  return { onPage: [...families].map((family) => ({ family, name: fonts.label(family) })), library };
}

export async function listFonts({ args, page }: PageCall): Promise<ToolAnswer> {
  const words = typedWords(textIn(args, 'search') ?? '');
  const { onPage, library } = await knownFonts(page);
  const used = new Set(onPage.map(({ name }) => name));
  const found = [...used.union(new Set(library.map(({ name }) => name)))].filter((name) =>
    words.every((word) => foldText(name).includes(word)),
  );
  const fonts = found.slice(0, MOST).map((name) => (used.has(name) ? { name, inDesign: true } : { name }));
  return { fonts, total: found.length };
}

/** The family that the assistant names, by the name that people see or the one that is stored; refuses one that can't be drawn. */
export async function askedFont({ args, page }: PageCall): Promise<string | undefined> {
  const asked = textIn(args, 'fontFamily');
  if (asked === undefined) return undefined;
  const wanted = asked.trim().toLowerCase();
  const { onPage, library } = await knownFonts(page);
  const face = [...onPage, ...library].find(({ name, family }) =>
    [name, family].some((one) => one.toLowerCase() === wanted),
  );
  if (face && (await page.use(FontRegistry).usable(face.family))) return face.family;
  throw new Error(`The font "${asked}" is not in this design or the person's fonts. Use list_fonts.`);
}

/** What most texts of the page are written in; of equals the one that lies lowest. */
export function usualFont(page: OpenPage): string | undefined {
  const uses = Map.groupBy(stacksOn(page).filter(Boolean), (stack) => stack);
  const most = Math.max(0, ...[...uses.values()].map(({ length }) => length));
  return [...uses.keys()].find((stack) => uses.get(stack)!.length === most);
}
