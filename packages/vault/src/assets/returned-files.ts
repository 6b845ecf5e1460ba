import type { Library } from '../library.ts';
import type { FileContent, NewAssetOptions } from '../records.ts';
import { addAsset } from './add-asset.ts';
import { assetTags, setAssetTags } from './asset-labels.ts';

/** What a file was in the library when it was deleted. */
export interface DeletedFile {
  asset: AssetPart;
  tags: readonly string[];
  fonts: readonly FontRow[];
}

type AssetPart = Record<'kind' | 'source', string> & { name: string | null };
type FontRow = Record<'family' | 'hash' | 'name' | 'source' | 'added_at', string> & { bought: number };

/** Notes what a file is that is about to be deleted: a window that still has it may give it back. */
export function noteDeleted(library: Library, hash: string): void {
  const { database } = library;
  const asset = database.get<AssetPart>('SELECT kind, source, name FROM assets WHERE hash = ?', hash);
  const fonts = database.all<FontRow>('SELECT * FROM fonts WHERE hash = ?', hash);
  library.deletedFiles.set(hash, { asset: asset!, tags: assetTags(library, hash), fonts });
}

/** Takes back a deleted file, which is then all that it was. */
export async function returnFile(
  library: Library,
  content: FileContent,
  options: NewAssetOptions,
): Promise<void> {
  const { hash } = await addAsset(library, null, content, options);
  const deleted = library.deletedFiles.get(hash);
  if (!deleted) return;
  const { kind, source, name } = deleted.asset;
  const { database } = library;
  database.transaction(() => {
    database.run('UPDATE assets SET kind = ?, source = ?, name = ? WHERE hash = ?', kind, source, name, hash);
    for (const font of deleted.fonts)
      database.run(
        'INSERT OR IGNORE INTO fonts (family, hash, name, source, added_at, bought) VALUES (?, ?, ?, ?, ?, ?)',
        font.family,
        hash,
        font.name,
        font.source,
        font.added_at,
        font.bought,
      );
  });
  setAssetTags(library, hash, deleted.tags);
  library.carriedFonts = null;
  library.deletedFiles.delete(hash);
}
