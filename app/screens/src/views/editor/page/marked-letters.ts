import type { FabricText, IText, TextStyleDeclaration } from '@vantelle/canvas-engine/scene';
import { parseFontStack } from '@vantelle/design-format';
import { fontLookup, readFace, readWeight, type FontLook } from '@vantelle/recipes/font-faces';
import type { FontRegistry } from '../../../services/media/font-registry.ts';
import { rangeOf, type TextRange } from './text-style.ts';

const BOLD = 700;
const LEAST_BOLD = 600;

export const isThick = (fontWeight: unknown): boolean => (readWeight(fontWeight) ?? 0) >= LEAST_BOLD;

/** Such letters are mostly lent by another font: a bold or italic font does nothing to them, unless the text says so too. */
export const hasOtherScript = (words: string): boolean => /[^\p{Script=Latin}\P{L}]/u.test(words);

/** A letter that stands out from others. */
interface MarkedLetter {
  at: number;
  bold: boolean;
  italic: boolean;
}

/** The letters of a text, or of a part of it, with the looks that they have of their own. */
export function lettersOf(text: FabricText, range: TextRange | null) {
  const letters = text.graphemeSplit(text.text);
  const { start, end } = range ?? { start: 0, end: letters.length };
  return text
    .getSelectionStyles(start, end)
    .map((look, index) => ({ at: start + index, look }))
    .filter(({ at }) => letters[at] !== '\n');
}

/** Those of the letters that are about to get another font that are bold or italic by theirs, among others that are not. */
export function markedLetters(text: IText, fonts: FontRegistry, range = rangeOf(text)): MarkedLetter[] {
  if (!text.styleHas('fontFamily')) return [];
  const worn = lettersOf(text, range).map(({ at, look }) => ({
    at,
    stack: look.fontFamily ?? text.fontFamily,
  }));
  const faces = new Map(worn.map(({ stack }) => [stack, readFace(fonts.label(stack))]));
  return worn.flatMap(({ at, stack }) => {
    const face = faces.get(stack)!;
    const kin = [...faces.values()].filter(({ family }) => family === face.family);
    const bold = face.weight >= LEAST_BOLD && kin.some(({ weight }) => weight < LEAST_BOLD);
    const italic = face.italic && kin.some((other) => !other.italic);
    return bold || italic ? [{ at, bold, italic }] : [];
  });
}

/** The same, and also those that are thickened or slanted among others that are not. */
export function everyMarkedLetter(text: IText, fonts: FontRegistry): MarkedLetter[] {
  const byFont = new Map(markedLetters(text, fonts).map((letter) => [letter.at, letter]));
  const drawn = lettersOf(text, rangeOf(text)).map(({ at, look }) => ({
    at,
    bold: isThick(look.fontWeight),
    italic: look.fontStyle === 'italic',
  }));
  const [hasThin, hasUpright] = [drawn.some(({ bold }) => !bold), drawn.some(({ italic }) => !italic)];
  return drawn
    .map(({ at, bold, italic }) => ({
      at,
      bold: (bold && hasThin) || !!byFont.get(at)?.bold,
      italic: (italic && hasUpright) || !!byFont.get(at)?.italic,
    }))
    .filter(({ bold, italic }) => bold || italic);
}

/** What letters of a text in this font need for a weight or a slant: its family's own fonts, or else to be drawn so. */
export function looksInFont(stack: unknown, fonts: FontRegistry): (wanted: FontLook) => TextStyleDeclaration {
  const [family = '', ...others] = parseFontStack(stack);
  const lookup = fontLookup(fonts.library());
  const name = fonts.library().find((font) => font.family === family)?.name ?? '';
  return (wanted) => {
    const face = lookup(name, wanted);
    const own = face?.family === family ? undefined : face;
    if (own) void fonts.ensure(own.family);
    const isBold = (wanted.weight ?? 0) >= LEAST_BOLD;
    return {
      ...(own && { fontFamily: [own.family, ...others].join(', ') }),
      // In a font that is bold or italic itself these change nothing, and keep the mark for the next font.
      ...(isBold && (!own || own.bold) && { fontWeight: 'bold' }),
      ...(wanted.italic && (!own || own.slanted) && { fontStyle: 'italic' }),
    };
  };
}

/** Marks letters again that have got this font. */
export function markAgain(
  text: IText,
  marked: readonly MarkedLetter[],
  stack: unknown,
  fonts: FontRegistry,
): void {
  if (!marked.length) return;
  const lookFor = looksInFont(stack, fonts);
  const letters = text.graphemeSplit(text.text);
  const areLent = hasOtherScript(marked.map(({ at }) => letters[at]).join(''));
  for (const { at, bold, italic } of marked) {
    const drawn = { ...(bold && { fontWeight: 'bold' }), ...(italic && { fontStyle: 'italic' as const }) };
    const look = lookFor({ ...(bold && { weight: BOLD }), ...(italic && { italic }) });
    text.setSelectionStyles({ ...look, ...(areLent && drawn) }, at, at + 1);
  }
}

/** What a text has for a property that all of its letters may have of their own, as after choosing them all. */
export function sharedLook(text: FabricText, property: keyof FabricText): unknown {
  const values = new Set<unknown>(
    lettersOf(text, null).map(({ look }) => (look as Partial<FabricText>)[property] ?? text[property]),
  );
  return values.size === 1 ? [...values][0] : text[property];
}

/**
 * Gives a text a typography, which the letters of its main family follow: those that are bold or italic by their font stay
 * so. Letters from another family, like an ornament, keep theirs.
 */
export function takeTypography(text: IText, typography: Partial<FabricText>, fonts: FontRegistry): void {
  const letters = lettersOf(text, null);
  const families = Map.groupBy(
    letters,
    ({ look }) => readFace(fonts.label(look.fontFamily ?? text.fontFamily)).family,
  );
  const [main = []] = [...families.values()].toSorted((one, other) => other.length - one.length);
  const following = main.filter(({ look }) => look.fontFamily);
  const places = new Set(main.map(({ at }) => at));
  const marked = markedLetters(text, fonts, null).filter(({ at }) => places.has(at));
  for (const property of Object.keys(typography) as (keyof TextStyleDeclaration)[])
    if (letters.every(({ look }) => property in look && look[property] === letters[0]!.look[property]))
      text.removeStyle(property);
  for (const { at, look } of following) {
    const plain = (['fontWeight', 'fontStyle'] as const).filter((property) => look[property] === 'normal');
    const gone = Object.fromEntries(['fontFamily', ...plain].map((property) => [property, undefined]));
    text.setSelectionStyles(gone, at, at + 1);
  }
  text.set(typography);
  markAgain(text, marked, text.fontFamily, fonts);
  text.initDimensions();
}
