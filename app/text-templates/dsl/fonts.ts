import fs from 'node:fs';
import path from 'node:path';
import type { IncludedFont } from '@vantelle/design-format/included-fonts';
import { type Font, type Glyph, parse } from 'opentype.js/dist/opentype.mjs';
import { kerningIn } from '../../src/renderer/svg/glyph-outlines.ts';

const FOLDER = path.join(import.meta.dirname, '../../assets/fonts');

/** The fonts that templates may use. */
export const FONTS: readonly IncludedFont[] = JSON.parse(
  fs.readFileSync(path.join(FOLDER, 'manifest.json'), 'utf8'),
);

/** The font of a key such as "oswald-700". */
export function fontOf(key: string): IncludedFont {
  const font = FONTS.find((each) => each.key === key);
  if (!font) throw new Error(`There is no font "${key}". Take a key of app/assets/fonts/manifest.json.`);
  return font;
}

/** A character of a font, in the font's own units. */
export interface Letter {
  glyph: Glyph;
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

function readFace({ file, name }: IncludedFont): Face {
  const font = parse(new Uint8Array(fs.readFileSync(path.join(FOLDER, file))).buffer);
  const letters = new Map<string, Letter>();
  const kerningOf = kerningIn(font);
  return {
    unitsPerEm: font.unitsPerEm,
    kerning: (left, right) => kerningOf(left.glyph, right.glyph),
    letter(character) {
      const known = letters.get(character) ?? readLetter(font, name, character);
      letters.set(character, known);
      return known;
    },
  };
}

function readLetter(font: Font, name: string, character: string): Letter {
  const glyph = font.charToGlyph(character);
  // The computer would take it from a font of its own, which is another one everywhere.
  if (glyph.index === 0)
    throw new Error(`${name} has no "${character}". Set it in a font that has it, such as inter-700.`);
  return { glyph, advance: glyph.advanceWidth ?? 0, box: glyph.getBoundingBox() };
}
