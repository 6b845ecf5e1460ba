import { Fonts, isText, type SceneObject } from '@vantelle/canvas-engine';
import { FabricText, Group } from '@vantelle/canvas-engine/scene';
import type { Font } from 'fontkit';
import { readComputerFonts } from './computer-fonts.ts';
import { readFontFile } from './font-file.ts';
import { lacksLetters } from './glyph-outlines.ts';
import { type Restore, rewrite } from './own-writers.ts';
import { isPlaced, placeAsPicture } from './stand-ins.ts';
import { textToShapes } from './text-to-shapes.ts';

/** Fonts whose texts become shapes, by family; null for a file that could not be read. */
let outlineFonts = new Map<string, Font | null>();

async function readFont(url: string): Promise<Font | null> {
  try {
    const response = await fetch(url);
    return response.ok ? readFontFile(await response.arrayBuffer()) : null;
  } catch {
    return null;
  }
}

/** Reads the font files, by family, whose texts are to become shapes from now on; says which could be read. */
export async function prepareOutlines(
  urls: Record<string, string>,
): Promise<{ family: string; ok: boolean }[]> {
  const fonts = await Promise.all(
    Object.entries(urls).map(async ([family, url]) => [family, await readFont(url)] as const),
  );
  outlineFonts = new Map(fonts);
  return fonts.map(([family, font]) => ({ family, ok: font !== null }));
}

const firstFamily = (stack: unknown): string => Fonts.parseFontStack(stack)[0] ?? '';

/** The first family of a text and of each of its letters. */
function familiesOf(text: FabricText): Set<string> {
  const letters = Object.values(text.styles ?? {}).flatMap((line) => Object.values(line));
  const stacks = [text.fontFamily, ...letters.map(({ fontFamily }) => fontFamily).filter(Boolean)];
  return new Set(stacks.map(firstFamily));
}

const textsIn = (objects: readonly SceneObject[]): FabricText[] =>
  objects.flatMap((object) => {
    if (object instanceof Group) return textsIn(object.getObjects());
    return isText(object) && object instanceof FabricText ? [object] : [];
  });

/** Lets texts in fonts of the computer become shapes too. */
export async function prepareComputerFonts(objects: readonly SceneObject[]): Promise<void> {
  const families = new Set(textsIn(objects).flatMap((text) => [...familiesOf(text)]));
  const missing = [...families].filter((family) => family && !outlineFonts.has(family));
  for (const [name, font] of await readComputerFonts(missing)) outlineFonts.set(name, font);
}

/** Whether some letter of a text is missing in its own font. */
const borrowsLetters = (text: FabricText): boolean =>
  text._textLines.some((letters, line) =>
    letters.some((letter, at) => {
      const font = outlineFonts.get(firstFamily(text.getValueOfPropertyAt(line, at, 'fontFamily')));
      return font && lacksLetters(font, letter);
    }),
  );

interface Outlining {
  /** How far the view reaches past the page. */
  margin: number;
  /** No letters may stay: a text without a prepared font becomes a picture. */
  isWhole?: boolean;
}

/** Writes texts in the prepared fonts as shapes. A text whose letters no font file holds becomes a picture. */
export function outlineTexts(objects: readonly SceneObject[], outlining: Outlining): Restore[] {
  const { margin, isWhole = false } = outlining;
  return objects
    .filter((object) => object.visible)
    .flatMap((object) => {
      if (object instanceof Group) return outlineTexts(object.getObjects(), outlining);
      if (!isText(object) || !(object instanceof FabricText) || isPlaced(object)) return [];
      const fonts = [...familiesOf(object)].map((family) => outlineFonts.get(family));
      const isUnknown = fonts.every((font) => font === undefined);
      if (isUnknown && !isWhole) return [];
      if (isUnknown || fonts.includes(null) || borrowsLetters(object)) return placeAsPicture(object, margin);
      return [rewrite(object, (write) => textToShapes(write(), outlineFonts))];
    });
}
