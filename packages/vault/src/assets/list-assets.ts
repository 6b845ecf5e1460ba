import type { Library } from '../library.ts';
import type { AssetRow, DesignName, ListAssetsOptions } from '../records.ts';

/** Fonts that the library keeps for themselves; those of the source "design" live and die with their designs. */
export const OWN_FONTS = `fonts.source IN ('upload', 'included')`;

const USED_BY = `(SELECT count(*) FROM design_assets WHERE design_assets.hash = assets.hash)
  + (SELECT count(*) FROM fonts WHERE fonts.hash = assets.hash AND ${OWN_FONTS})`;
const UNUSED = `NOT EXISTS (SELECT 1 FROM design_assets WHERE design_assets.hash = assets.hash)
  AND NOT EXISTS (SELECT 1 FROM fonts WHERE fonts.hash = assets.hash AND ${OWN_FONTS})`;

export function listAssets(
  { database }: Library,
  { orphansOnly = false, order, limit = 500 }: ListAssetsOptions,
): AssetRow[] {
  return database.all(
    `SELECT hash, kind, ext, bytes, path, source, name, ${USED_BY} AS usedBy FROM assets
     ${orphansOnly ? `WHERE ${UNUSED}` : ''}
     ORDER BY ${order === 'newest' ? 'rowid DESC' : 'usedBy, bytes DESC'} LIMIT ?`,
    limit,
  );
}

/** The designs that use a stored file, by name. */
export function designsUsing({ database }: Library, hash: string): DesignName[] {
  return database.all(
    `SELECT designs.id, designs.name FROM design_assets JOIN designs ON designs.id = design_id
     WHERE hash = ? ORDER BY designs.name COLLATE NOCASE`,
    hash,
  );
}
