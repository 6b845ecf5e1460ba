import fs from 'node:fs';
import path from 'node:path';
import type { Vault } from '@vantelle/vault';
import { versionOf } from '@vantelle/vault/database/file-changes';
import { documentPath } from '@vantelle/vault/designs/design-files';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';

/** Beside each folder of copies: the place of the library whose unsaved changes they hold. */
const PLACE = '.library';
/** Beside a copy that has come from another folder: which version of it that was, so that it comes once. */
const TAKEN = '.taken';

/**
 * Brings the copies into a library's folder that an earlier run has kept for its designs when they lay at another place; gives
 * their ids. They stay there, too: the disk of that place may only be away, and this library a copy of the one on it.
 */
export function takeMovedCopies(folder: string, vault: Vault): string[] {
  try {
    const place = fs.realpathSync(vault.root);
    if (read(folder + PLACE) !== place) writeFileWhole(folder + PLACE, place);
    const all = path.dirname(folder);
    const own = path.basename(folder) + PLACE;
    const others = fs.readdirSync(all).filter((name) => name.endsWith(PLACE) && name !== own);
    return others.flatMap((name) => {
      const other = path.join(all, name.slice(0, -PLACE.length));
      return takeFrom(other, read(other + PLACE), folder, vault);
    });
  } catch (failure) {
    console.warn('This waits for the next start:', failure);
    return [];
  }
}

function takeFrom(other: string, place: string, folder: string, vault: Vault): string[] {
  if (!fs.existsSync(other)) return [];
  const ids = fs.readdirSync(other).flatMap((name) => /^([\w-]+)\.json$/.exec(name)?.[1] ?? []);
  return ids.filter((id) => {
    const [from, to] = [other, folder].map((each) => path.join(each, `${id}.json`)) as [string, string];
    const isThere = fs.existsSync(path.join(place, documentPath(id)));
    if (isThere || !vault.has(id) || fs.existsSync(to) || read(to + TAKEN) === versionOf(from)) return false;
    fs.mkdirSync(folder, { recursive: true });
    writeFileWhole(to, fs.readFileSync(from));
    writeFileWhole(to + TAKEN, versionOf(from));
    return true;
  });
}

const read = (file: string): string => (fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : '');
