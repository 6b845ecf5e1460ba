import { parseFontStack } from '@vantelle/design-format';
import type { SelectionModel } from '../../../state/bridge/selection-model.ts';
import type { FontRegistry } from '../../../state/font-registry.ts';

/** The line height of a text that sets none. */
const LINE_HEIGHT = 1.16;

export const NORMAL = 'Normal';
export const SEVERAL = 'Several';

/** The font of the chosen texts, as a person calls it. */
export const fontWords = ({ mixed, textStyle }: SelectionModel, fonts: FontRegistry): string =>
  mixed.includes('fontFamily') ? 'Several fonts' : fonts.label(textStyle?.fontFamily ?? '');

/** A family for a style sheet. */
export const faceOf = (family: string): string => `"${family.replaceAll('"', '')}", sans-serif`;

/** The face in which the name of the chosen texts' font stands. */
export function fontFace({ mixed, textStyle }: SelectionModel): string | undefined {
  const [family] = mixed.includes('fontFamily') ? [] : parseFontStack(textStyle?.fontFamily);
  return family && faceOf(family);
}

const isOff = (value: number, usual: number, least: number): boolean => Math.abs(value - usual) > least;

/** How far the letters and lines of the chosen texts stand apart, in a word or two. */
export function spacingWords({ mixed, textStyle }: SelectionModel): string {
  if (mixed.includes('charSpacing') || mixed.includes('lineHeight')) return SEVERAL;
  const { charSpacing = 0, lineHeight = LINE_HEIGHT } = textStyle ?? {};
  const letters = isOff(charSpacing, 0, 0.5) && (charSpacing < 0 ? 'Tight' : 'Wide');
  const lines =
    isOff(lineHeight, LINE_HEIGHT, 0.005) && (lineHeight < LINE_HEIGHT ? 'close lines' : 'open lines');
  const words = [letters, lines].filter(Boolean).join(', ');
  return words ? words[0]!.toUpperCase() + words.slice(1) : NORMAL;
}

/** Whether the chosen texts agree on a spacing of their own. */
export const isSpaced = (chosen: SelectionModel): boolean =>
  ![NORMAL, SEVERAL].includes(spacingWords(chosen));
