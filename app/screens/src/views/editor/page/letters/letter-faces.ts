import type { FabricText, IText, TextStyleDeclaration } from '@vantelle/canvas-engine/scene';
import { parseFontStack } from '@vantelle/design-format';
import { readFace, readWeight, type FontLook } from '@vantelle/recipes/font-faces';
import type { FontRegistry } from '../../../../services/media/font-registry.ts';
import { rangeOf, type TextRange } from './typography.ts';

const REGULAR = 400;
const BOLD = 700;
const LEAST_BOLD = 600;

const PROPERTIES = ['fontFamily', 'fontWeight', 'fontStyle'] as const;

/** What a letter's look is stored as: the font file that draws it, and what the browser has to add to that. */
export type FaceLook = Pick<TextStyleDeclaration, (typeof PROPERTIES)[number]>;

/** What decides on the face of a text's letters, without all else that a text or its record has. */
export const faceLook = ({ fontFamily, fontWeight, fontStyle }: object & FaceLook): FaceLook => ({
  fontFamily,
  fontWeight,
  fontStyle,
});

interface Marks {
  bold: boolean;
  italic: boolean;
}

/** What people mean by a letter's look. */
interface Face extends Marks {
  family: string;
  /** What its font file is by itself. */
  weight: number;
  /** What is said beside the file: it thickens or slants letters that need it, and is kept for the next font by others. */
  said: Marks;
}

const isThick = (weight: unknown): boolean => (readWeight(weight) ?? 0) >= LEAST_BOLD;

/** The only place that knows how bold and italic letters are stored, and which font file draws them. */
export function facesOf(fonts: FontRegistry) {
  const lookup = fonts.lookup();
  const known = new Map<string, Face>();
  const readAnew = ({ fontFamily = '', fontWeight, fontStyle }: FaceLook): Face => {
    const name = fonts.label(fontFamily);
    const { family, weight, italic } = readFace(name);
    const other = (look: FontLook) => readFace(lookup(name, look)?.name ?? name);
    // A font that has no plainer one in its family isn't called bold or italic: there is nothing to take off.
    const isBold = isThick(weight) && !isThick(other({ weight: REGULAR, italic }).weight);
    const isItalic = italic && !other({ weight, italic: false }).italic;
    const said = { bold: isThick(fontWeight), italic: fontStyle === 'italic' };
    return { family, weight, said, bold: said.bold || isBold, italic: said.italic || isItalic };
  };
  const read = (look: FaceLook): Face => {
    const key = [look.fontFamily, look.fontWeight, look.fontStyle].join('|');
    const face = known.get(key) ?? readAnew(look);
    known.set(key, face);
    return face;
  };
  /** The look with these marks, in the file of its family that has them. What the file lacks is said beside it, and `kept`. */
  const wear = (look: FaceLook, marks: Partial<Marks>, kept: Partial<Marks> = {}): FaceLook => {
    const { fontFamily = '', fontWeight } = look;
    const { bold, italic } = { ...read(look), ...marks };
    const [family = '', ...others] = parseFontStack(fontFamily);
    const name = fonts.label(family);
    const own = readFace(name).weight;
    const weight = isThick(own) === bold ? own : bold ? BOLD : REGULAR;
    const file = lookup(name, { weight, italic })?.family ?? family;
    if (file !== family) void fonts.ensure(file);
    const has = read({ fontFamily: file });
    const isSaid = bold && (!has.bold || !!kept.bold);
    return {
      fontFamily: file === family ? fontFamily : [file, ...others].join(', '),
      fontWeight: isThick(fontWeight) === isSaid ? (fontWeight ?? 'normal') : isSaid ? 'bold' : 'normal',
      fontStyle: italic && (!has.italic || kept.italic) ? 'italic' : 'normal',
    };
  };
  return { read, wear };
}

/** Letters that are mostly lent by another font: they are only as bold and slanted as is said beside their own. */
const OTHER_SCRIPT = /[^\p{Script=Latin}\P{L}]/u;

const keptFor = (text: IText, range: TextRange | null): Partial<Marks> =>
  OTHER_SCRIPT.test(range ? text.getSelectedText() : text.text) ? { bold: true, italic: true } : {};

/** The letters of a text, or of a part of it, with the looks that they have; a line break has none. */
function lettersOf(text: FabricText, range: TextRange | null) {
  const letters = text.graphemeSplit(text.text);
  const { start, end } = range ?? { start: 0, end: letters.length };
  return text
    .getSelectionStyles(start, end)
    .map((own, index) => ({ at: start + index, own, look: { ...faceLook(text), ...own } }))
    .filter(({ at }) => letters[at] !== '\n');
}

/** Whether all letters that are chosen have a property, or all of the text. */
export function haveAll(text: FabricText, has: (look: TextStyleDeclaration) => boolean): boolean {
  const letters = text.isEmptyStyles() ? [] : lettersOf(text, rangeOf(text));
  return letters.length ? letters.every(({ look }) => has(look)) : has(text);
}

/** What a text has for a property that all of its letters may have of their own. */
export function sharedLook(text: FabricText, property: keyof FabricText): unknown {
  const values = new Set<unknown>(
    lettersOf(text, null).map(({ own }) => (own as Partial<FabricText>)[property] ?? text[property]),
  );
  return values.size === 1 ? [...values][0] : text[property];
}

/** Changes the faces of the chosen letters, or of all. What all letters share is the text's own, so that none hides it. */
function changeFaces(text: IText, range: TextRange | null, change: (look: FaceLook) => FaceLook): void {
  const letters = lettersOf(text, range);
  if (!range) text.set(change(faceLook(text)));
  if (!range && text.isEmptyStyles()) return;
  for (const { at, look } of letters) text.setSelectionStyles(change(faceLook(look)), at, at + 1);
  for (const property of PROPERTIES) {
    text.set({ [property]: sharedLook(text, property) });
    text.cleanStyle(property);
  }
  text.set({ dirty: true });
}

/** Makes the chosen letters bold or italic, or takes that back. */
function mark(text: IText, marks: Partial<Marks>, fonts: FontRegistry): void {
  const { wear } = facesOf(fonts);
  const range = rangeOf(text);
  const kept = keptFor(text, range);
  changeFaces(text, range, (look) => wear(look, marks, kept));
}

/**
 * Gives the chosen letters a font. Those that are bold or italic among others stay so, and a text that is bold as a whole
 * does in the plain font of another family; any other font is meant as it is.
 */
function wearFont(text: IText, fontFamily: string, fonts: FontRegistry): void {
  const { read } = facesOf(fonts);
  const next = read({ fontFamily });
  const worn = lettersOf(text, rangeOf(text)).map(({ look }) => read(look));
  const isPlain = next.weight === REGULAR && !next.italic;
  const isOther = worn.every(({ family }) => family !== next.family);
  const all = (has: keyof Marks) => isPlain && isOther && worn.length > 0 && worn.every((face) => face[has]);
  const marks = { ...(all('bold') && { fontWeight: 'bold' }), ...(all('italic') && { fontStyle: 'italic' }) };
  wearLook(text, { fontFamily, ...marks } as FaceLook, fonts, rangeOf(text));
}

/** What sets the properties that decide on a letter's font file. */
export const SET_FACE: Readonly<Record<string, (text: IText, value: unknown, fonts: FontRegistry) => void>> =
  {
    fontFamily: (text, value, fonts) => wearFont(text, String(value), fonts),
    fontWeight: (text, value, fonts) => mark(text, { bold: isThick(value) }, fonts),
    fontStyle: (text, value, fonts) => mark(text, { italic: value === 'italic' }, fonts),
  };

/** Gives letters a font and its marks; those that were bold or italic among others are so in addition. */
export function wearLook(
  text: IText,
  next: FaceLook,
  fonts: FontRegistry,
  range: TextRange | null = null,
  follows: (family: string) => boolean = () => true,
): void {
  const { read, wear } = facesOf(fonts);
  const worn = lettersOf(text, range)
    .map(({ look }) => read(look))
    .filter(({ family }) => follows(family));
  /** How to tell letters that stand out; in a text that is all bold, those of which it is said besides. */
  const standing = (has: keyof Marks): ((face: Face) => boolean) => {
    const ways = [(face: Face) => face[has], (face: Face) => face.said[has]];
    return ways.find((way) => worn.some(way) && !worn.every(way)) ?? (() => false);
  };
  const [isBold, isItalic] = [standing('bold'), standing('italic')];
  const lent = keptFor(text, range);
  const own = read(next);
  changeFaces(text, range, (look) => {
    const face = read(look);
    if (!follows(face.family)) return look;
    const marks = { bold: own.bold || isBold(face), italic: own.italic || isItalic(face) };
    const kept = { bold: own.bold && isBold(face), italic: own.italic && isItalic(face) };
    return wear(next, marks, { bold: kept.bold || lent.bold, italic: kept.italic || lent.italic });
  });
}

/** The family that most letters of a text have; others, like an ornament's, keep theirs when it gets a typography. */
function mainFamily(text: FabricText, fonts: FontRegistry): string {
  const { read } = facesOf(fonts);
  const families = Map.groupBy(lettersOf(text, null), ({ look }) => read(look).family);
  const [main] = [...families].toSorted(([, one], [, other]) => other.length - one.length);
  return main?.[0] ?? read(text).family;
}

/** Gives a text a typography, which the letters of its main family follow. Others, like an ornament, keep their font. */
export function takeTypography(text: IText, typography: Partial<FabricText>, fonts: FontRegistry): void {
  const main = mainFamily(text, fonts);
  const { fontFamily = text.fontFamily, fontWeight, fontStyle, ...others } = typography;
  for (const property of Object.keys(others) as (keyof TextStyleDeclaration)[])
    if (sharedLook(text, property) !== text[property]) text.removeStyle(property);
  text.set(others);
  wearLook(text, { fontFamily, fontWeight, fontStyle } as FaceLook, fonts, null, (family) => family === main);
  text.initDimensions();
}
