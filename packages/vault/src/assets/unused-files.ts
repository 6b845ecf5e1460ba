import { setImmediate } from 'node:timers/promises';
import type { ChangingFiles } from '../database/file-changes.ts';
import { awayUsing } from '../designs/away-designs.ts';
import { readDocumentText } from '../designs/design-files.ts';
import type { Library } from '../library.ts';
import type { AssetRemoval, DesignName } from '../records.ts';
import { keptUsing } from './kept-fonts.ts';
import { unlinkUnnamedFiles } from './links.ts';
import { designsUsing, listAssets, OWN_FONTS } from './list-assets.ts';
import { storedFile } from './stored-files.ts';

const MOST_AT_ONCE = 100_000;

/** Whether a design links the file, also one that is away, or the font library keeps it. */
export function isInUse({ database }: Library, hash: string): boolean {
  return (
    database.get(
      `SELECT 1 FROM design_assets WHERE hash = ? UNION ALL SELECT 1 FROM away_files WHERE hash = ?
       UNION ALL SELECT 1 FROM fonts WHERE hash = ? AND ${OWN_FONTS}`,
      hash,
      hash,
      hash,
    ) !== undefined
  );
}

/**
 * Whether a file is the person's own: they added it to the library, or gave it a name or tags there. It outlives the designs
 * that show it.
 */
export function isOwn({ database }: Library, hash: string): boolean {
  return (
    database.get(
      `SELECT 1 FROM assets WHERE hash = ? AND (source IN ('upload', 'generated', 'stock', 'shape') OR
         (source = 'design' AND kind = 'image' AND (
           name IS NOT NULL OR EXISTS (SELECT 1 FROM asset_tags WHERE asset_tags.hash = assets.hash))))`,
      hash,
    ) !== undefined
  );
}

/** Deletes a file that nothing links with its rows; gives its size. */
export function removeFile(library: Library, files: ChangingFiles, hash: string): number {
  const file = storedFile(library, hash);
  if (!file) return 0;
  library.database.run('DELETE FROM fonts WHERE hash = ?', hash);
  library.database.run('DELETE FROM assets WHERE hash = ?', hash);
  files.remove(file.path);
  return file.bytes;
}

/** What a stored file would be missing from: designs, and for a font the templates and elements that the person keeps. */
export const usersOf = (library: Library, hash: string): DesignName[] => [
  ...designsUsing(library, hash),
  ...awayUsing(library, hash),
  ...keptUsing(library, hash),
];

/** Deletes a stored file unless something uses it; with `force`, even then. */
export function removeAsset(library: Library, hash: string, force: boolean): AssetRemoval {
  const usedBy = usersOf(library, hash);
  if (usedBy.length && !force) return { removed: false, usedBy, bytesFreed: 0 };
  if (!storedFile(library, hash)) return { removed: false, usedBy: [], bytesFreed: 0 };
  return library.files.run((files) => {
    library.database.run('DELETE FROM design_assets WHERE hash = ?', hash);
    return { removed: true, usedBy: [], bytesFreed: removeFile(library, files, hash) };
  });
}

/** Deletes every stored file that nothing uses, except these. */
export function reclaimOrphans(
  library: Library,
  keep: readonly string[],
): { deleted: number; bytesFreed: number } {
  return library.files.run((files) => {
    const unused = listAssets(library, { orphansOnly: true, limit: MOST_AT_ONCE });
    const orphans = unused.filter(({ hash }) => !keep.includes(hash));
    const freed = orphans.map(({ hash }) => removeFile(library, files, hash));
    return { deleted: orphans.length, bytesFreed: freed.reduce((sum, bytes) => sum + bytes, 0) };
  });
}

/** Drops links to files that the designs' documents no longer name; between two designs others get their turn. */
export async function pruneAssetLinks(
  library: Library,
  isUnsaved: (designId: string) => boolean,
): Promise<{ designs: number; unlinked: number }> {
  const designs = library.database.all<{ id: string }>('SELECT DISTINCT design_id AS id FROM design_assets');
  let unlinked = 0;
  for (const { id } of designs) {
    await setImmediate();
    const text = isUnsaved(id) ? null : readableText(library, id);
    if (text !== null) unlinked += unlinkUnnamedFiles(library, id, text);
  }
  return { designs: designs.length, unlinked };
}

export function readableText(library: Library, id: string): string | null {
  try {
    return readDocumentText(library, id);
  } catch {
    return null;
  }
}
