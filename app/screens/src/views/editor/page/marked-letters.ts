import type { IText } from '@vantelle/canvas-engine/scene';
import { parseFontStack } from '@vantelle/design-format';
import { fontLookup, readFace } from '@vantelle/recipes/font-faces';
import type { FontRegistry } from '../../../services/media/font-registry.ts';
import { rangeOf } from './text-style.ts';

const BOLD = 700;
const LEAST_BOLD = 600;

/** A letter that stands out from others by a font of their family. */
interface MarkedLetter {
  at: number;
  bold: boolean;
  italic: boolean;
}

/** Those of the letters that are about to get another font that are bold or italic by theirs, among others that are not. */
export function markedLetters(text: IText, fonts: FontRegistry): MarkedLetter[] {
  if (!text.styleHas('fontFamily')) return [];
  const letters = text.graphemeSplit(text.text);
  const { start, end } = rangeOf(text) ?? { start: 0, end: letters.length };
  const worn = text
    .getSelectionStyles(start, end)
    .map(({ fontFamily = text.fontFamily }, index) => ({ at: start + index, stack: fontFamily }))
    .filter(({ at }) => letters[at] !== '\n');
  const faces = new Map(worn.map(({ stack }) => [stack, readFace(fonts.label(stack))]));
  return worn.flatMap(({ at, stack }) => {
    const face = faces.get(stack)!;
    const kin = [...faces.values()].filter(({ family }) => family === face.family);
    const bold = face.weight >= LEAST_BOLD && kin.some(({ weight }) => weight < LEAST_BOLD);
    const italic = face.italic && kin.some((other) => !other.italic);
    return bold || italic ? [{ at, bold, italic }] : [];
  });
}

/** Marks letters again that have got this font: with its family's own fonts, or else as they are drawn. */
export function markAgain(
  text: IText,
  marked: readonly MarkedLetter[],
  stack: unknown,
  fonts: FontRegistry,
): void {
  if (!marked.length) return;
  const [family = '', ...others] = parseFontStack(stack);
  const lookup = fontLookup(fonts.library());
  const name = fonts.library().find((font) => font.family === family)?.name ?? '';
  for (const { at, bold, italic } of marked) {
    const face = lookup(name, { ...(bold && { weight: BOLD }), ...(italic && { italic }) });
    const own = face?.family === family ? undefined : face;
    if (own) void fonts.ensure(own.family);
    const look = {
      ...(own && { fontFamily: [own.family, ...others].join(', ') }),
      // In a font that is bold itself this changes nothing, and keeps the mark for the next font.
      ...(bold && (!own || own.bold) && { fontWeight: 'bold' }),
      ...(italic && (!face || face.slanted) && { fontStyle: 'italic' }),
    };
    text.setSelectionStyles(look, at, at + 1);
  }
}
