import type { Font } from 'fontkit';
import { type ComputerFont, type Cut, readFamily } from './computer-fonts.ts';
import { changedFace, type Face, faceIn } from './font-faces.ts';
import { readFontFile } from './font-file.ts';
import { COLOURED, lacksLetters } from './glyph-outlines.ts';

/** Large enough that no two fonts draw the same sign alike. */
const SIZE = 200;

const MEASURES = [
  'width',
  'actualBoundingBoxLeft',
  'actualBoundingBoxRight',
  'actualBoundingBoxAscent',
  'actualBoundingBoxDescent',
] as const;

/** Fonts that are made for signs are the first to be asked. */
const FOR_SIGNS = /symbol|dejavu|unicode|noto sans|emoji/i;

let measuring: CanvasRenderingContext2D | undefined;

const REGULAR: Cut = { isBold: false, isItalic: false };

/** What tells how a sign looks in a font: its width, and its edges. */
function lookOf(sign: string, stack: string, { isBold, isItalic }: Cut): string[] {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${SIZE}px ${stack}`;
  const measured = measuring.measureText(sign);
  return MEASURES.map((name) => measured[name].toFixed(2));
}

/** The characters of the computer's families. A computer may have a thousand of them, so that each is read once. */
const characters = new Map<string, Promise<ReadonlySet<number>>>();

async function readCharacters(file: ComputerFont): Promise<ReadonlySet<number>> {
  const font = readFontFile(await (await file.blob()).arrayBuffer(), file);
  return new Set(font.characterSet);
}

/** Whether a family's file has all characters of a sign; one that can't be read has none. */
async function hasSign(file: ComputerFont, sign: string): Promise<boolean> {
  const reading = characters.get(file.family) ?? readCharacters(file).catch(() => new Set<number>());
  characters.set(file.family, reading);
  const known = await reading;
  return Array.from(sign).every((character) => known.has(character.codePointAt(0)!));
}

/** A sign that the browser draws in another font than the text's, whose families are `stack`. */
export interface BorrowedSign {
  sign: string;
  stack: string;
  cut: Cut;
}

/**
 * Which file of a family lends a sign, if one does: that of the text's cut, or the regular one, which the browser thickens
 * and slants although there may be others. It doesn't tell, but draws the same with both.
 */
function lentFile(family: string, { sign, stack, cut }: BorrowedSign): 'own' | 'regular' | undefined {
  const own = JSON.stringify(family);
  const isAlike = (asked: Cut) =>
    `${lookOf(sign, stack, asked)}` === `${lookOf(plainSign(sign), own, asked)}`;
  if (isAlike(cut)) return 'own';
  const isAsWide = () => lookOf(sign, stack, cut)[0] === lookOf(sign, stack, REGULAR)[0];
  return (cut.isBold || cut.isItalic) && isAsWide() && isAlike(REGULAR) ? 'regular' : undefined;
}

const plainSign = (sign: string): string => sign.replaceAll(COLOURED, '');

/** Finds the fonts of the computer that lend signs to texts. */
export class Lenders {
  readonly #installed: readonly ComputerFont[];
  readonly #read = new Map<string, ReadonlyMap<string, Font>>();
  /** Those that lent a sign before are asked first. */
  #families: readonly string[];

  constructor(installed: readonly ComputerFont[]) {
    this.#installed = installed;
    const families = [...new Set(installed.map(({ family }) => family))];
    this.#families = families.toSorted((a, b) => Number(FOR_SIGNS.test(b)) - Number(FOR_SIGNS.test(a)));
  }

  /** How the browser draws a sign; nothing where no file with its outline can be read. */
  async faceFor(borrowed: BorrowedSign): Promise<Face | undefined> {
    const sign = plainSign(borrowed.sign);
    for (const family of this.#families) {
      const lent = lentFile(family, borrowed);
      const file = lent && this.#installed.find((font) => font.family === family);
      if (!file || !(await hasSign(file, sign))) continue;
      const files = this.#read.get(family) ?? (await readFamily(family, this.#installed));
      this.#read.set(family, files);
      const regular = files.get(family);
      const face =
        lent === 'own'
          ? faceIn(files, { family, ...borrowed.cut }, sign)
          : regular && changedFace(regular, borrowed.cut);
      if (!face || lacksLetters(face.font, sign)) continue;
      this.#families = [family, ...this.#families.filter((other) => other !== family)];
      return face;
    }
    return undefined;
  }
}
