import type { Library } from '../library.ts';
import type { AddedAsset, AssetSource, FileContent, NewAssetOptions } from '../records.ts';
import { hasDesign } from '../designs/design-rows.ts';
import { link } from './links.ts';
import { stagedPaths, stageFile } from './stage-file.ts';
import { isHeld, packageRefFor, storeFile } from './stored-files.ts';

const SOURCES = ['design', 'upload', 'sprite', 'shape', 'generated', 'mockup', 'texture', 'stock'] as const;

function readSource(source = 'design'): AssetSource {
  return SOURCES.find((known) => known === source) ?? 'upload';
}

/** Stores a file, once whatever number of designs use it, and links it to the design that uses it, if any. */
export async function addAsset(
  library: Library,
  designId: string | null,
  content: FileContent,
  options: NewAssetOptions,
): Promise<AddedAsset> {
  const { ext, kind = 'image', name = null } = options;
  const source = readSource(options.source);
  const ready = await stageFile(library, content);
  library.carriedFonts = null;
  return library.files.run(
    (files) => {
      const shared = isHeld(library, ready.hash);
      if (!shared) storeFile(library, files, { ...ready, ext, kind, source, name });
      if (source === 'upload') markAsUpload(library, ready.hash, name);
      // Not `link`, which passes over what is missing: an unknown design has to refuse the file.
      if (designId !== null)
        library.database.run('INSERT OR IGNORE INTO design_assets VALUES (?, ?)', designId, ready.hash);
      return { hash: ready.hash, ref: packageRefFor(library, ready.hash)!, shared, bytes: ready.bytes };
    },
    stagedPaths([ready]),
  );
}

/** A file that came inside a design becomes the person's own when they add it from their computer. */
function markAsUpload({ database }: Library, hash: string, name: string | null): void {
  database.run(
    `UPDATE assets SET source = 'upload', name = coalesce(nullif(name, ''), ?) WHERE hash = ?`,
    name,
    hash,
  );
}

/** Records that a design uses a stored file; gives its package path, or null when either is missing. */
export function linkAsset(library: Library, designId: string, hash: string): string | null {
  const ref = packageRefFor(library, hash);
  if (ref === null || !hasDesign(library, designId)) return null;
  link(library, designId, hash);
  return ref;
}
