import type { Font } from 'fontkit';
import { type ComputerFont, readFamily } from './computer-fonts.ts';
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

/** What tells how a sign looks in a font. */
function lookOf(sign: string, stack: string): string {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = `${SIZE}px ${stack}`;
  const measured = measuring.measureText(sign);
  return MEASURES.map((name) => measured[name].toFixed(2)).join();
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
}

/** Finds the fonts of the computer that lend signs to texts: the browser doesn't tell, but draws the same with both. */
export class Lenders {
  /** The fonts that were found, by family and cut. */
  readonly fonts = new Map<string, Font>();
  readonly #installed: readonly ComputerFont[];
  readonly #families: readonly string[];

  constructor(installed: readonly ComputerFont[]) {
    this.#installed = installed;
    const families = [...new Set(installed.map(({ family }) => family))];
    this.#families = families.toSorted((a, b) => Number(FOR_SIGNS.test(b)) - Number(FOR_SIGNS.test(a)));
  }

  /** The family that lends a sign; nothing where no file with its outline can be read. */
  async familyFor({ sign, stack }: BorrowedSign): Promise<string | undefined> {
    const look = lookOf(sign, stack);
    const plain = sign.replaceAll(COLOURED, '');
    // A font that lacks the sign borrows it from the same one, and so looks alike, too.
    const isAlike = (family: string) => lookOf(plain, JSON.stringify(family)) === look;
    const known = this.#families.find((family) => this.#has(family, sign) && isAlike(family));
    if (known) return known;
    for (const family of this.#families) {
      if (this.fonts.has(family) || !isAlike(family)) continue;
      const file = this.#installed.find((font) => font.family === family)!;
      if (!(await hasSign(file, plain))) continue;
      const fonts = await readFamily(family, this.#installed);
      const font = fonts.get(family);
      if (!font || lacksLetters(font, sign)) continue;
      for (const [name, cut] of fonts) this.fonts.set(name, cut);
      return family;
    }
    return undefined;
  }

  #has(family: string, sign: string): boolean {
    const font = this.fonts.get(family);
    return !!font && !lacksLetters(font, sign);
  }
}
