import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { parseFontStack } from '@vantelle/design-format';
import { fontLookup } from '@vantelle/recipes/font-faces';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { changeWords } from '../page/changed-words.ts';
import { holdBent } from '../page/held-texts.ts';
import type { OpenPage } from '../page/open-page.ts';

const REGULAR = 400;
const BOLD = 700;

interface Marks {
  bold?: boolean;
  italic?: boolean;
}

/** What a font is by itself, by its name: the buttons for bold and italic give texts such fonts. */
export function marksOf(name: string): Required<Marks> {
  const lacks = fontLookup([{ name, family: name }])(name, { weight: BOLD, italic: true })!;
  return { bold: !lacks.bold, italic: !lacks.slanted };
}

/** The text and those of its letters that have looks of their own. */
const wearers = (text: FabricText): { fontFamily?: string }[] => [
  text,
  ...Object.values(text.styles ?? {}).flatMap((line) => Object.values(line)),
];

/** For each font stack of a text that has a mark which is to go, the one with its family's font without it, ready to be drawn. */
export async function plainerFaces(
  page: OpenPage,
  element: SceneObject,
  { bold, italic }: Marks,
): Promise<Map<string, string>> {
  const plainer = new Map<string, string>();
  if (!isText(element) || (bold !== false && italic !== false)) return plainer;
  const [fonts, platform] = [page.use(FontRegistry), page.use(PLATFORM_BRIDGE)];
  const library = (await platform.listFonts?.().catch(() => [])) ?? [];
  const lookup = fontLookup(library);
  for (const stack of new Set(wearers(element as FabricText).flatMap(({ fontFamily }) => fontFamily ?? []))) {
    const [family, ...others] = parseFontStack(stack);
    const name = library.find((font) => font.family === family)?.name;
    if (!name) continue;
    const has = marksOf(name);
    const look = {
      ...(has.bold && bold === false && { weight: REGULAR }),
      ...(has.italic && italic === false && { italic }),
    };
    const face = Object.keys(look).length ? lookup(name, look) : undefined;
    if (face && face.family !== family && (await fonts.usable(face.family)))
      plainer.set(stack, [face.family, ...others].join(', '));
  }
  return plainer;
}

/** Exchanges the fonts of a text and of its letters; those that aren't named stay. */
export function wearFaces(page: OpenPage, element: SceneObject, faces: ReadonlyMap<string, string>): void {
  if (!faces.size) return;
  const texts = [element as FabricText & SceneObject];
  const wear = (text: FabricText): void => {
    for (const one of wearers(text))
      if (one.fontFamily) one.fontFamily = faces.get(one.fontFamily) ?? one.fontFamily;
    text.initDimensions();
  };
  page.change(element, () => holdBent(texts, () => changeWords(texts, wear)));
}
