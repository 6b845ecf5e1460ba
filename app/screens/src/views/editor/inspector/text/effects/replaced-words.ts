import type { OwnEffect } from '../../../page/texts/text-looks.ts';

const listed = (names: readonly string[]): string =>
  names.length < 2 ? names.join('') : `${names.slice(0, -1).join(', ')} and ${names.at(-1)}`;

/** Says what a ready-made look has taken away; null when that is nothing. `preset` is null for no look at all. */
export function replacedWords(own: readonly OwnEffect[], preset: string | null): string | null {
  if (!own.length) return null;
  if (preset) return `${preset} replaced your own ${listed(own)}.`;
  return `Your own ${listed(own)} ${own.length > 1 ? 'were' : 'was'} removed.`;
}
