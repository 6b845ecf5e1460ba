/*
 * Turns the font keys of a video or collage into families and addresses, looking first among the
 * fonts that come with the application, then in the library.
 */
import { isManagedFont } from '@vantelle/design-format';
import { fontFamily } from '@vantelle/design-format/video/font-family';
import type { VideoFonts } from '@vantelle/host-bridge';
import type { Vault } from '@vantelle/vault';
import type { IncludedFonts } from './included-fonts.ts';
import { assetUrl } from './resolve-design.ts';

function ownFont(vault: Vault, family: string): string | null {
  // A key that isn't a managed id is never looked up, and gives null like a font that is gone.
  const ref = isManagedFont(family) ? vault.findFontRef(family) : null;
  return ref && assetUrl(vault, ref);
}

/** The fonts that videos and collages name, by their keys; one that is gone is left out. */
export function studioFonts(vault: Vault, included: IncludedFonts, keys: readonly string[]): VideoFonts {
  const files = new Map(included.listed().map(({ key, file }) => [key, `pellu://app/fonts/${file}`]));
  const found = keys.flatMap((key) => {
    // Included fonts are served from the application's own folder, so they work before the library
    // has a copy.
    const url = files.get(key) ?? ownFont(vault, key);
    return url ? [[key, { family: fontFamily(key), url }] as const] : [];
  });
  return Object.fromEntries(found);
}

/** Where these fonts are, by their families. */
export const studioFontUrls = (
  vault: Vault,
  included: IncludedFonts,
  keys: readonly string[],
): Record<string, string> =>
  Object.fromEntries(
    Object.values(studioFonts(vault, included, keys)).map(({ family, url }) => [family, url]),
  );
