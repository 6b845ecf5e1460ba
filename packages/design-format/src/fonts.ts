import { text } from './records.ts';
import type { DesignDocument } from './types.ts';
import { walkProperties, type Property } from './walk-properties.ts';

const MANAGED_FONT = /^qtvFont[0-9a-f]{24}$/i;

/** The family names of a font stack, without their quotes. */
export function parseFontStack(family: unknown): string[] {
  return String(family ?? '')
    .split(',')
    .map((name) => name.trim().replace(/^["']/, '').replace(/["']$/, ''))
    .filter((name) => name !== '');
}

/** Whether a family name is the id of a font of the library. */
export function isManagedFont(name: string): boolean {
  return MANAGED_FONT.test(name);
}

/** Every font that the texts of the pages, the video project and the collage name, each once. */
export function collectFontNames(doc: DesignDocument): string[] {
  return [...new Set(fontProperties(doc).flatMap(({ value }) => parseFontStack(value)))];
}

/** The library fonts among those that the document's texts name. */
export function collectFontIds(doc: DesignDocument): string[] {
  return collectFontNames(doc).filter(isManagedFont);
}

/** Renames library fonts in every font stack of the document itself; gives the number of properties changed. */
export function rewriteFontIds(doc: DesignDocument, mapping: ReadonlyMap<string, string>): number {
  let changed = 0;
  for (const { owner, key, value } of fontProperties(doc)) {
    const names = parseFontStack(value);
    const renamed = names.map((name) => (isManagedFont(name) && mapping.get(name)) || name);
    if (renamed.every((name, index) => name === names[index])) continue;
    owner[key] = renamed.join(',');
    changed++;
  }
  return changed;
}

/** Elements name their font as `fontFamily`, the texts of a video or a collage as `font`. */
function fontProperties({ pages, timeline, collage }: DesignDocument): Property[] {
  const named = (root: unknown, name: string): Property[] =>
    [...walkProperties(root)].filter(({ key, value }) => key === name && text(value) !== '');
  return [...named(pages, 'fontFamily'), ...named(timeline, 'font'), ...named(collage, 'font')];
}
