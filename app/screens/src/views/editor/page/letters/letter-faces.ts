import type { TextStyleDeclaration } from '@vantelle/canvas-engine/scene';
import { isManagedFont, parseFontStack } from '@vantelle/design-format';
import { isBoldWeight } from '@vantelle/design-format/fonts/bold-weight';
import { readFace, type FontLook } from '@vantelle/recipes/font-faces';
import type { FontRegistry } from '../../../../services/media/font-registry.ts';

const REGULAR = 400;
const BOLD = 700;

/**
 * What a letter's face is stored as. Each weight of a family is a font file of its own: `fontFamily` names the one that draws
 * the letter, `fontWeight` and `fontStyle` say what the browser has to add to it.
 */
export type FaceLook = Pick<TextStyleDeclaration, 'fontFamily' | 'fontWeight' | 'fontStyle'>;

/** What decides on the face of a text's letters, without all else that a text or its record has. */
export const faceLook = ({ fontFamily, fontWeight, fontStyle }: object & FaceLook): FaceLook => ({
  fontFamily,
  fontWeight,
  fontStyle,
});

export interface Marks {
  bold: boolean;
  italic: boolean;
}

/** What people see in a letter. */
export interface Face extends Marks {
  family: string;
  /** What its font file is by itself, and what is said beside that. */
  own: Marks;
  said: Marks;
  /** Its file is the usual one of the family, and not a thick one. One that is called “Regular” is meant as it is. */
  isPlain: boolean;
}

/** The only place that knows how bold and italic letters are stored: `read` tells what they are, `wear` makes them so. */
export function facesOf(fonts: FontRegistry) {
  const lookup = fonts.lookup();
  const known = new Map<string, Omit<Face, 'own' | 'said'> & { name: string; weight: number }>();

  /** What a font file is by itself. */
  const fileOf = (file: string) => {
    const before = known.get(file);
    if (before) return before;
    const name = fonts.label(file);
    const { family, weight, italic } = readFace(name);
    const nearest = (look: FontLook) => readFace(lookup(name, look)?.name ?? name);
    const now = {
      name,
      family,
      weight,
      // Where a family has no plainer font, there is nothing to take off.
      bold: isBoldWeight(weight) && nearest({ weight: REGULAR, italic }).weight < weight,
      italic: italic && !nearest({ weight, italic: false }).italic,
      isPlain:
        !/\bregular$/i.test(name) &&
        !isBoldWeight(weight) &&
        !italic &&
        nearest({ weight: REGULAR }).weight === weight,
    };
    known.set(file, now);
    return now;
  };

  /** The file of the same family that comes nearest to these marks. */
  const fellowOf = (file: string, { bold, italic }: Marks): string => {
    const own = fileOf(file);
    if (bold === own.bold && italic === own.italic) return file;
    const weight = bold === own.bold ? own.weight : bold ? BOLD : REGULAR;
    return lookup(own.name, { weight, italic })?.family ?? file;
  };

  const read = ({ fontFamily, fontWeight, fontStyle }: FaceLook): Face => {
    const own = fileOf(parseFontStack(fontFamily)[0] ?? '');
    const said = { bold: isBoldWeight(fontWeight), italic: fontStyle === 'italic' };
    const { family, isPlain } = own;
    return { family, isPlain, own, said, bold: own.bold || said.bold, italic: own.italic || said.italic };
  };

  /** The look with these marks. What its font file lacks is said beside it, and so is what `said` asks for. */
  const wear = (look: FaceLook, marks: Partial<Marks>, said: Partial<Marks> = {}): FaceLook => {
    const { bold, italic } = { ...read(look), ...marks };
    const [first = '', ...others] = parseFontStack(look.fontFamily);
    const hasChosen = others[0] !== undefined && fileOf(others[0]).family === fileOf(first).family;
    const chosen = hasChosen ? others.shift()! : first;
    const file = fellowOf(chosen, { bold, italic });
    // From the bold Poppins, the way back leads to the medium one: a light one that was chosen stands second.
    if (fellowOf(file, fileOf(chosen)) !== chosen) others.unshift(chosen);
    if (file !== first) void fonts.ensure(file);
    const own = fileOf(file);
    const isBold = bold && (!own.bold || !!said.bold);
    const isItalic = italic && (!own.italic || !!said.italic);
    const { fontWeight = 'normal' } = look;
    return {
      fontFamily: file === first ? look.fontFamily : [file, ...others].join(', '),
      fontWeight: isBoldWeight(fontWeight) === isBold ? fontWeight : isBold ? 'bold' : 'normal',
      fontStyle: isItalic ? 'italic' : 'normal',
    };
  };

  /** Whether a font's family has letters that are bold, or italic, of its own; fonts of the computer may have any. */
  const offers = (fontFamily: string, by: keyof Marks): boolean => {
    const { name } = fileOf(parseFontStack(fontFamily)[0] ?? '');
    const nearest = lookup(name, { weight: by === 'bold' ? BOLD : REGULAR, italic: by === 'italic' });
    return !(by === 'bold' ? nearest?.bold : nearest?.slanted);
  };

  return { read, wear, offers };
}

/** Another font in place of a text's own; what stands in for that on other computers stays behind it. */
export function inPlaceOf(stack: unknown, font: string): string {
  const [, ...others] = parseFontStack(stack);
  return [font, ...others.filter((name) => !isManagedFont(name))].join(', ');
}
