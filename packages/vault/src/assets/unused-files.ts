import { setImmediate } from 'node:timers/promises';
import { withSpareRoom } from '../database/spare-room.ts';
import { isIndexed, readDocumentText } from '../designs/design-files.ts';
import type { Library } from '../library.ts';
import type { AssetRemoval, AssetRow, DesignName } from '../records.ts';
import { forgetFile, moveToBin } from './bin.ts';
import { fileNeeds } from './file-needs.ts';
import { unlinkUnnamedFiles } from './links.ts';
import { listAssets } from './list-assets.ts';
import { storedFile } from './stored-files.ts';
import { isForUndo } from './waiting-files.ts';

const MOST_AT_ONCE = 100_000;

/** Who may need a file, so that its deletion is asked about. What undo alone may bring back comes from the bin. */
export const usersOf = async (library: Library, hash: string): Promise<DesignName[]> =>
  (await fileNeeds(library)).usersOf(hash).filter((user) => !isForUndo(user));

/** Moves a stored file into the bin unless somebody may need it; with `force`, even then. */
export async function removeAsset(library: Library, hash: string, force: boolean): Promise<AssetRemoval> {
  const usedBy = force ? [] : await usersOf(library, hash);
  if (usedBy.length > 0 || !storedFile(library, hash)) return { removed: false, usedBy, bytesFreed: 0 };
  const bytesFreed = withSpareRoom(library, () =>
    library.files.run((files) => moveToBin(library, files, hash)),
  );
  return { removed: true, usedBy: [], bytesFreed };
}

/** The stored files that nobody needs; fails while a design can't be read that may need any of them. */
export async function unusedFiles(library: Library): Promise<AssetRow[]> {
  const { unclear, usersOf } = await fileNeeds(library);
  const unused = listAssets(library, { orphansOnly: true, limit: MOST_AT_ONCE });
  if (unused.length === 0 || unclear.length === 0) return unused.filter(({ hash }) => !usersOf(hash).length);
  const names = unclear.slice(0, 3).map(({ name }) => `“${name}”`);
  const which = names.join(', ') + (unclear.length > names.length ? ' and others' : '');
  throw new Error(
    `${which} can’t be read in full now, and may need any of these files. What is still on its way from another computer needs time, what a newer Vantelle made needs an update of this one, and what is damaged has to be deleted or put back from a copy.`,
  );
}

/** Deletes those of these files for good that still nobody needs. */
export async function removeUnused(
  library: Library,
  hashes: readonly string[],
): Promise<{ deleted: number; bytesFreed: number }> {
  const unused = new Set((await unusedFiles(library)).map(({ hash }) => hash));
  const asked = hashes.filter((hash) => unused.has(hash));
  const found = asked.flatMap((hash) => storedFile(library, hash) ?? []);
  withSpareRoom(library, () =>
    library.files.run((files) => {
      for (const { hash, path } of found) {
        forgetFile(library, hash);
        files.remove(path);
      }
    }),
  );
  return { deleted: found.length, bytesFreed: found.reduce((sum, { bytes }) => sum + bytes, 0) };
}

/**
 * Drops links to files that the designs' documents no longer name; between two designs others get their turn. A document that
 * the index doesn't know as it is, half written perhaps, drops none.
 */
export async function pruneAssetLinks(
  library: Library,
  isUnsaved: (designId: string) => boolean,
): Promise<{ designs: number; unlinked: number }> {
  const designs = library.database.all<{ id: string }>('SELECT DISTINCT design_id AS id FROM design_assets');
  let unlinked = 0;
  for (const { id } of designs) {
    await setImmediate();
    const text = isUnsaved(id) ? null : readableText(library, id);
    if (text !== null && isIndexed(library, id)) unlinked += unlinkUnnamedFiles(library, id, text);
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
