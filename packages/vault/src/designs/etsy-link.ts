import fs from 'node:fs';
import { normaliseEtsyLink, type EtsyLink } from '@vantelle/design-format';
import type { Library } from '../library.ts';
import { manifestPath, readableJson, readManifest } from './design-files.ts';
import { hasDesign } from './design-rows.ts';

const hasManifest = (library: Library, id: string): boolean =>
  hasDesign(library, id) && fs.existsSync(library.absolute(manifestPath(id)));

/** The Etsy listing that sells a design, or null. */
export function etsyLink(library: Library, id: string): EtsyLink | null {
  return hasManifest(library, id) ? normaliseEtsyLink(readManifest(library, id).etsy) : null;
}

/** Links a design to an Etsy listing, or unlinks it with null; what is no whole link changes nothing. */
export function setEtsyLink(
  library: Library,
  id: string,
  value: unknown,
): { ok: boolean; link: EtsyLink | null } {
  const link = value == null ? null : normaliseEtsyLink(value);
  if (!hasManifest(library, id) || (value != null && !link)) return { ok: false, link: null };
  const { etsy: _earlier, ...manifest } = readManifest(library, id);
  library.files.run((files) =>
    files.write(manifestPath(id), readableJson(link ? { ...manifest, etsy: link } : manifest)),
  );
  return { ok: true, link };
}
