/*
 * Reduces a background of any kind to one colour and tells light colours from dark ones.
 */
import { text } from '@vantelle/design-format';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import { hex } from '../../../controls/colour/colour.ts';

const first = (value: unknown): unknown => (Array.isArray(value) ? value[0] : value);

/** The one colour that stands for a background. */
export function flatColour(background: CollageBackground): string {
  if (background.kind === 'solid' || background.kind === 'texture') return background.color;
  if (background.kind === 'gradient') return background.colors[0] ?? '#ffffff';
  if (background.kind === 'image') return '#808080';
  if (background.kind !== 'pattern') return '#ffffff';
  const { background: under, colors } = background.recipe;
  // The pattern's ground goes before its own colours; of a list only the first entry counts.
  return text(first(under)) || text(first(colors)) || '#dddddd';
}

/** Whether dark words are read better on a colour than light ones. */
export function isLight(color: string): boolean {
  const digits = hex(color)?.slice(1) ?? 'ffffff';
  const [red, green, blue] = [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16));
  // Weighted brightness from 0 to 255: the #808080 of an image background gives 128 and is dark,
  // while a colour that hex can't read counts as white, so light.
  return 0.299 * red! + 0.587 * green! + 0.114 * blue! > 150;
}
