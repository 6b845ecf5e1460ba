import fs from 'node:fs';
import path from 'node:path';
import type { IncludedFont } from '@vantelle/design-format/fonts/included-fonts';
import { create, type Font } from 'fontkit';

const FOLDER = path.join(import.meta.dirname, '../../assets/fonts');

/** The fonts that templates may use. */
export const FONTS: readonly IncludedFont[] = JSON.parse(
  fs.readFileSync(path.join(FOLDER, 'manifest.json'), 'utf8'),
);

/** The font of a key such as "oswald-700". */
export function fontOf(key: string): IncludedFont {
  const font = FONTS.find((each) => each.key === key);
  if (!font) throw new Error(`There is no font "${key}". Take a key of content/assets/fonts/manifest.json.`);
  return font;
}

/** A character of a font, in the font's own units. */
export interface Letter {
  character: string;
  advance: number;
  /** What it covers; nothing for a blank. */
  box: { x1: number; y1: number; x2: number; y2: number };
}

/** A font that measures letters. */
export interface Face {
  unitsPerEm: number;
  letter(character: string): Letter;
  kerning(left: Letter, right: Letter): number;
}

const faces = new Map<string, Face>();

/** The measures of a font, read once. */
export function faceOf(key: string): Face {
  const known = faces.get(key) ?? readFace(fontOf(key));
  faces.set(key, known);
  return known;
}

/** Letters stay what they are, whatever stands beside them. */
const ONLY_KERNED = { kern: true, liga: false, clig: false, calt: false, rlig: false, ccmp: false };

function readFace({ file, name }: IncludedFont): Face {
  const font = create(fs.readFileSync(path.join(FOLDER, file))) as Font;
  const letters = new Map<string, Letter>();
  const pairs = new Map<string, number>();
  // Browsers kern no letter with a blank.
  const kerningOf = (pair: string, { advance }: Letter): number =>
    pair.includes(' ') ? 0 : font.layout(pair, ONLY_KERNED).positions[0]!.xAdvance - advance;
  return {
    unitsPerEm: font.unitsPerEm,
    kerning(left, right) {
      const pair = left.character + right.character;
      const known = pairs.get(pair) ?? kerningOf(pair, left);
      pairs.set(pair, known);
      return known;
    },
    letter(character) {
      const known = letters.get(character) ?? readLetter(font, name, character);
      letters.set(character, known);
      return known;
    },
  };
}

function readLetter(font: Font, name: string, character: string): Letter {
  const { id, advanceWidth, bbox } = font.glyphForCodePoint(character.codePointAt(0)!);
  // The computer would take it from a font of its own, which is another one everywhere.
  if (id === 0)
    throw new Error(`${name} has no "${character}". Set it in a font that has it, such as inter-700.`);
  const { minX: x1, minY: y1, maxX: x2, maxY: y2 } = bbox;
  return { character, advance: advanceWidth, box: { x1, y1, x2, y2 } };
}
