/*
 * Queries the library's database for stored files and for the designs that use them. A listing
 * gives each file with a count of its users, and can narrow itself to files without one. The two
 * lookups by hash read the same links between designs and files, ordered by the designs' sort
 * names.
 */
import type { Library } from '../library.ts';
import type { AssetRow, DesignName, ListAssetsOptions } from '../records.ts';
import { keepFontsOfKept } from './kept-fonts.ts';

/** Fonts that the library keeps for themselves; those of the source "design" live and die with their designs. */
export const OWN_FONTS = `fonts.source IN ('upload', 'included')`;

/**
 * Adds up three kinds of user: a file linked to two designs that is also an uploaded font counts
 * 3.
 */
const USED_BY = `(SELECT count(*) FROM design_assets WHERE design_assets.hash = assets.hash)
  + (SELECT count(*) FROM away_files WHERE away_files.hash = assets.hash)
  + (SELECT count(*) FROM fonts WHERE fonts.hash = assets.hash AND ${OWN_FONTS})`;
/**
 * Has to cover the same three tables as USED_BY, so that a file is unused exactly when its count
 * is 0.
 */
const UNUSED = `NOT EXISTS (SELECT 1 FROM design_assets WHERE design_assets.hash = assets.hash)
  AND NOT EXISTS (SELECT 1 FROM away_files WHERE away_files.hash = assets.hash)
  AND NOT EXISTS (SELECT 1 FROM fonts WHERE fonts.hash = assets.hash AND ${OWN_FONTS})`;

export function listAssets(
  library: Library,
  { orphansOnly = false, sources, extensions, order, limit = 500 }: ListAssetsOptions,
): AssetRow[] {
  // Must run before the query, since a font that becomes the library's own no longer meets UNUSED.
  if (orphansOnly) keepFontsOfKept(library);
  const conditions = [
    ...(orphansOnly ? [UNUSED] : []),
    ...(sources ? ['source IN (SELECT value FROM json_each(?))'] : []),
    ...(extensions ? ['lower(ext) IN (SELECT value FROM json_each(?))'] : []),
  ];
  // The values are bound in the order of their conditions: sources, extensions, then the limit.
  // Only the column is lowercased, so an extension given as "PNG" matches nothing.
  return library.database.all(
    `SELECT hash, kind, ext, bytes, path, source, name, ${USED_BY} AS usedBy FROM assets
     ${conditions.length ? `WHERE ${conditions.join(' AND ')}` : ''}
     ORDER BY ${order === 'newest' ? 'rowid DESC' : 'usedBy, bytes DESC'} LIMIT ?`,
    ...[sources, extensions].flatMap((list) => (list ? [JSON.stringify(list)] : [])),
    limit,
  );
}

/** The names of the designs that use these files, by hash; a file that none uses is missing. */
export function designNames({ database }: Library, hashes: string[]): Map<string, string[]> {
  const rows = database.all<{ hash: string; name: string }>(
    `SELECT hash, designs.name FROM design_assets JOIN designs ON designs.id = design_id
     WHERE hash IN (SELECT value FROM json_each(?)) ORDER BY designs.sort_name`,
    JSON.stringify(hashes),
  );
  const names = new Map<string, string[]>();
  for (const { hash, name } of rows) {
    const known = names.get(hash);
    if (known) known.push(name);
    else names.set(hash, [name]);
  }
  return names;
}

/** The designs that use a stored file, by name. */
export function designsUsing({ database }: Library, hash: string): DesignName[] {
  return database.all(
    `SELECT designs.id, designs.name FROM design_assets JOIN designs ON designs.id = design_id
     WHERE hash = ? ORDER BY designs.sort_name`,
    hash,
  );
}
