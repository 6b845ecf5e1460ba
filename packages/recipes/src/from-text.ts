import { number, text } from '@vantelle/design-format/records';
import { readWeight } from './font-faces.ts';
import { plainWords } from './plain-words.ts';
import { recipeColour } from './recipe-colour.ts';
import { LINE } from './text-element.ts';
import { ALIGNS } from './types.ts';
import { between, side, type Form, type Shown, type Writing } from './writing.ts';

const holdsValue = (value: unknown): boolean =>
  typeof value === 'object' ? Object.values(value ?? {}).some(holdsValue) : value !== undefined;

/** Whether a text has looks that recipes have no word for. */
export const hasMoreLooks = ({ element, strokeWidth }: Shown): boolean =>
  strokeWidth > 0 ||
  [element.underline, element.linethrough, element.flipX, element.flipY].includes(true) ||
  holdsValue(element.styles);

/** A text as recipes write it; null for one without words that anybody can read. */
export function writtenText({ losses, point, ...writing }: Writing, shown: Shown): Form | null {
  const { element, width, scaleX, scaleY } = shown;
  const written = text(element.text);
  if (!written.trim()) return null;
  if (/^(?:curvedText|textPath)$/.test(element.type)) losses.curvedTexts += 1;
  const family = text(element.fontFamily)
    .split(',')[0]!
    .trim()
    .replace(/^["']|["']$/g, '');
  const font = plainWords(writing.fontName(family) ?? family);
  const size = between((number(element.fontSize, 40) * scaleY) / point, 0.1, 10_000);
  const color = recipeColour(element.fill, () => (losses.gradients += 1));
  if (color === 'transparent' && !element.stroke) return null;
  const weight = readWeight(element.fontWeight ?? 400) ?? 400;
  const align = ALIGNS.find((one) => one === element.textAlign);
  const spacing = (number(element.charSpacing) / 1000) * ((number(element.fontSize, 40) * scaleX) / point);
  return {
    type: 'text',
    text: written,
    width: side({ losses, point, ...writing }, width),
    ...(font && { font }),
    size,
    ...(color && { color }),
    ...(weight !== 400 && { weight }),
    ...(element.fontStyle === 'italic' && { italic: true }),
    ...(align && { align }),
    lineHeight: between(number(element.lineHeight, 1.16) * LINE, 0.1, 10),
    ...(spacing && { letterSpacing: between(spacing, -1000, 1000) }),
  };
}
