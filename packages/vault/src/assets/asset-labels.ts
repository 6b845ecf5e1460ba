import { compareNames, foldText, smallLetters } from '@vantelle/design-format/words/fold-text';
import { line } from '@vantelle/design-format/record-fields';
import type { Library } from '../library.ts';
import type { AssetLabel } from '../records.ts';
import { storedFile } from './stored-files.ts';

const MAX_TAGS = 30;
const MAX_HASHES = 2000;

/** The names and tags of files, by hash; hashes that the library doesn't hold are left out. */
export function assetNames(library: Library, hashes: unknown): Record<string, AssetLabel> {
  const asked = Array.isArray(hashes) ? [...new Set(hashes.map(String))].slice(0, MAX_HASHES) : [];
  const rows = library.database.all<{ hash: string; name: string | null }>(
    'SELECT hash, name FROM assets WHERE hash IN (SELECT value FROM json_each(?))',
    JSON.stringify(asked),
  );
  return Object.fromEntries(rows.map(({ hash, name }) => [hash, { name, tags: assetTags(library, hash) }]));
}

export function assetTags({ database }: Library, hash: string): string[] {
  const rows = database.all<{ tag: string }>('SELECT tag FROM asset_tags WHERE hash = ?', hash);
  return rows.map(({ tag }) => tag).toSorted(compareNames);
}

/** The tags of every tagged file. */
export function tagsByHash({ database }: Library): Map<string, string[]> {
  const rows = database.all<{ hash: string; tag: string }>('SELECT hash, tag FROM asset_tags ORDER BY tag');
  const tags = new Map<string, string[]>();
  for (const { hash, tag } of rows) tags.set(hash, [...(tags.get(hash) ?? []), tag]);
  return tags;
}

/** A tag in the form in which it is stored; empty when nothing is left. */
export function cleanTag(tag: unknown): string {
  return smallLetters(line(tag, 40));
}

/** Tags as they are stored. One that the library knows keeps its letters there, so that "cafe" and "Café" are one tag. */
export function storedTags({ database }: Library, tags: readonly string[]): string[] {
  const wanted = new Map<string, string>();
  for (const tag of tags) if (tag && !wanted.has(foldText(tag))) wanted.set(foldText(tag), smallLetters(tag));
  if (wanted.size === 0) return [];
  for (const { tag } of database.all<{ tag: string }>(
    'SELECT tag FROM tags UNION SELECT tag FROM asset_tags',
  ))
    if (wanted.has(foldText(tag))) wanted.set(foldText(tag), tag);
  return [...wanted.values()];
}

/** Replaces a file's tags; gives them as stored. */
export function setAssetTags(library: Library, hash: string, tags: unknown): string[] {
  const { database } = library;
  if (!storedFile(library, hash)) throw new Error('That file is no longer in the library.');
  const cleaned = storedTags(library, Array.isArray(tags) ? tags.map(cleanTag) : []);
  database.transaction(() => {
    database.run('DELETE FROM asset_tags WHERE hash = ?', hash);
    for (const tag of cleaned.slice(0, MAX_TAGS))
      database.run('INSERT INTO asset_tags VALUES (?, ?)', hash, tag);
  });
  return assetTags(library, hash);
}

const EARLIER_NAMES = 'earlier names of ';

/** The files that were renamed: the hash of each, its name and, as JSON, all that it was called before. */
export const RENAMED = `SELECT hash, coalesce(name, ''), value FROM assets JOIN meta ON key = '${EARLIER_NAMES}' || hash`;

/** What a file is called, and all that it was called before it was renamed; empty where it had no name. */
export function namesOf({ database }: Library, hash: string): { name: string; earlier: string[] } | null {
  const found = database.get<{ name: string; value: string | null }>(
    `SELECT coalesce(name, '') AS name, value FROM assets LEFT JOIN meta ON key = ? || hash WHERE hash = ?`,
    EARLIER_NAMES,
    hash,
  );
  return found ? { name: found.name, earlier: JSON.parse(found.value ?? '[]') as string[] } : null;
}

/** Names a file for the whole library, and the fonts in it; an empty name takes the file's own away. */
export function renameAsset(library: Library, hash: string, newName: string): boolean {
  const { database } = library;
  const name = newName.trim().slice(0, 120);
  return database.transaction(() => {
    const before = namesOf(library, hash);
    if (!before) return false;
    const earlier = JSON.stringify([...new Set([...before.earlier, before.name])]);
    database.run('INSERT OR REPLACE INTO meta VALUES (?, ?)', EARLIER_NAMES + hash, earlier);
    database.run('UPDATE assets SET name = ? WHERE hash = ?', name || null, hash);
    if (name) database.run('UPDATE fonts SET name = ? WHERE hash = ?', name, hash);
    return true;
  });
}
