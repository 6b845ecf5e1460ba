import { collectFontNames, isManagedFont, type DesignDocument } from '@vantelle/design-format';
import type { SharedFont } from '@vantelle/design-format/share/share-design';
import type { StoredDesign, Vault } from '@vantelle/vault';
import { shopFonts } from '../../exports/design-package.ts';
import type { CarriedFiles } from './carried-files.ts';

/**
 * The fonts that must stay here: those that their licence keeps, and those that the web shop sold for one buyer. Whoever
 * wrote the licence can't keep a font that comes with the application.
 */
export function keptFonts(
  vault: Vault,
  design: Pick<StoredDesign, 'document' | 'manifest'>,
  id: string,
): Set<string> {
  const rights = Object.entries(vault.licenseOf(id)?.fontRedistribution ?? {});
  const included = vault.listFonts().filter(({ source }) => source === 'included');
  const free = new Set(included.map(({ family }) => family));
  const forbidden = rights
    .filter(([font, right]) => right === 'forbidden' && !free.has(font))
    .map(([font]) => font);
  return new Set([...forbidden, ...shopFonts(vault, design).map(({ family }) => family)]);
}

/** The files of the fonts that the texts use, by font. */
export const fontFiles = (vault: Vault, document: DesignDocument): [id: string, ref: string][] =>
  collectFontNames(document)
    .map((id) => [id, document.fonts?.[id] ?? (isManagedFont(id) ? vault.findFontRef(id) : null)] as const)
    .filter((font): font is [string, string] => typeof font[1] === 'string');

/** Takes along the fonts that the texts use; one that must stay here is a problem. */
export function carryFonts(
  vault: Vault,
  { row, manifest, document }: StoredDesign,
  files: CarriedFiles,
): SharedFont[] {
  const found = fontFiles(vault, document);
  document.fonts = Object.fromEntries(found);
  const kept = keptFonts(vault, { document, manifest }, row.id);
  const names = new Map(vault.listFonts().map(({ family, name }) => [family, name]));
  const fonts: SharedFont[] = [];
  for (const [id, ref] of found) {
    const label = names.get(id) ?? null;
    if (kept.has(id))
      files.problems.add(
        `The font ${label ?? id} may not be passed on (its licence). Use another font for those texts, then share again.`,
      );
    const file = !kept.has(id) && files.take(ref, 'font', label ?? '');
    if (file) fonts.push({ id, file, label });
  }
  document.fonts = Object.fromEntries(fonts.map(({ id, file }) => [id, file]));
  return fonts;
}
