import fs from 'node:fs/promises';
import { assetWithoutNotes, type DesignPackage } from '@vantelle/package-io';
import { withNames } from '@vantelle/package-io/content-names';
import { linkedHashes } from '../assets/links.ts';
import { fileOf, hashOfRef, isHeld, packageRefFor } from '../assets/stored-files.ts';
import type { Library } from '../library.ts';

/**
 * Photos leave the library without their notes, and so are other files when a design comes back. While it is here, it gets
 * the person's own files again, and none is stored twice.
 */
export async function withOwnOriginals(library: Library, pkg: DesignPackage): Promise<DesignPackage> {
  const isNew = (entry: string): boolean => !isHeld(library, hashOfRef(entry)!);
  const unknown = new Set([...pkg.assets.keys()].filter(isNew));
  const assets = new Map(pkg.assets);
  const originals = new Map<string, string>();
  for (const hash of unknown.size ? linkedHashes(library, pkg.manifest.id) : []) {
    const ref = packageRefFor(library, hash);
    const file = fileOf(library, hash);
    if (!ref || !file) continue;
    const bytes = await fs.readFile(file);
    const [sent] = await assetWithoutNotes([ref, bytes]);
    if (!unknown.delete(sent)) continue;
    assets.delete(sent);
    assets.set(ref, bytes);
    originals.set(sent, ref);
  }
  return originals.size ? { ...pkg, assets, document: withNames(pkg.document, originals) } : pkg;
}
