import { parseFontStack } from '@vantelle/design-format';
import type { SelectionModel } from '../../page/elements/selection-model.ts';
import { EFFECT_PRESETS, TEXT_BOX_PRESETS } from '../../page/letters/text-looks.table.ts';
import type { FontRegistry } from '../../../../services/media/font-registry.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { blendWords } from '../shared/blending/blend-words.ts';
import { transformationOf } from './curve/transformations.table.ts';

/** The line height of a text that sets none. */
const LINE_HEIGHT = 1.16;

export const NONE = 'None';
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

/** The spacings of their own on which the chosen texts agree: of the letters, of the lines. */
function ownSpacings({ mixed, textStyle }: SelectionModel): string[] {
  const { charSpacing = 0, lineHeight = LINE_HEIGHT } = textStyle ?? {};
  const hasLetters = !mixed.includes('charSpacing') && isOff(charSpacing, 0, 0.5);
  const hasLines = !mixed.includes('lineHeight') && isOff(lineHeight, LINE_HEIGHT, 0.005);
  return [
    ...(hasLetters ? [charSpacing < 0 ? 'Tight' : 'Wide'] : []),
    ...(hasLines ? [lineHeight < LINE_HEIGHT ? 'close lines' : 'open lines'] : []),
  ];
}

/** Whether the chosen texts have a spacing of their own on which they agree. */
export const hasOwnSpacing = (chosen: SelectionModel): boolean => ownSpacings(chosen).length > 0;

/** How far the letters and lines of the chosen texts stand apart, in a word or two. */
export function spacingWords(chosen: SelectionModel): string {
  if (['charSpacing', 'lineHeight'].some((field) => chosen.mixed.includes(field))) return SEVERAL;
  const words = ownSpacings(chosen).join(', ');
  return words ? words[0]!.toUpperCase() + words.slice(1) : NORMAL;
}

/** The looks that a text wears, in a word or two. */
export function effectWords({ effects, textEffect, textStyle }: SelectionModel): string {
  const preset = EFFECT_PRESETS.find(({ id }) => id === textEffect?.id);
  const bend = textStyle && transformationOf(textStyle);
  const { strokes, shadows, glow } = effects;
  const own = [strokes[0]?.enabled && 'Stroke', shadows[0]?.enabled && 'Shadow', glow.on && 'Glow'];
  const words = [
    ...(preset ? [preset.name] : own),
    bend?.label,
    effects.gradient?.on && !preset && 'Gradient',
  ];
  return words.filter(Boolean).join(' · ') || NONE;
}

/** What lies behind a text. */
export const backgroundWords = ({ background }: SelectionModel): string =>
  TEXT_BOX_PRESETS.find(({ id }) => id === background?.preset)?.name ?? NONE;

/** The text that another one repeats, while it is on the page. */
export const repeatedText = (follow: SelectionModel['follow'] | undefined) =>
  follow?.leaders.find(({ id }) => id === follow.leaderId);

export function followNote({ follow }: SelectionModel): string | null {
  const leader = repeatedText(follow);
  return leader ? `Its words come from “${leader.name}”. Change that text, and both change.` : null;
}

/** A picture that shows through the letters hides their colour. */
export const clippedNote = ({ masks }: SelectionModel): string | null =>
  masks.length
    ? `${masks.join(', ')} is clipped to this shape, so what shows on the page is usually that, not this colour.`
    : null;

/** What changes of a text's letters go to, where that isn't one whole text. */
export function stylingNote({ textStyle, textCount }: SelectionModel): string | null {
  const range = textStyle?.range;
  if (range) return `Styling characters ${range.start + 1}–${range.end} only`;
  return textCount > 1 ? `Styling ${counted(textCount, 'text')} together` : null;
}

export const blendNote = (chosen: SelectionModel): string | null =>
  chosen.blend.op !== 'source-over' || chosen.blend.download
    ? `Blends: ${blendWords(chosen)}. Change it under Transparency on the bar above the page.`
    : null;
