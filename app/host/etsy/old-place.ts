import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { makeFolderIn } from '@vantelle/vault/database/library-folder';

/** What a listing consists of: files or folders that are named after their design. */
const PARTS = ['drafts', 'sent', 'staging'];

const namesIn = (folder: string): string[] => (fs.existsSync(folder) ? fs.readdirSync(folder) : []);

/** The other libraries beside this one. A copy of it holds the same designs, and wants their listings, too. */
const othersBeside = (library: string): string[] =>
  namesIn(path.dirname(library))
    .map((name) => path.join(path.dirname(library), name, 'designs'))
    .filter((designs) => designs !== path.join(library, 'designs') && fs.existsSync(designs));

function take(from: string, to: string, isShared: boolean): void {
  const coming = `${to}.coming`;
  fs.rmSync(coming, { recursive: true, force: true });
  if (isShared) fs.cpSync(from, coming, { recursive: true });
  fs.renameSync(isShared ? coming : from, to);
}

/**
 * Listings once lay beside the library, in a folder that all libraries there shared. This brings those of the library's own
 * designs into it, once. What lies in the library already stays.
 */
export function bringListingsHome(library: string, isOurs: (designId: string) => boolean): void {
  const old = path.join(path.dirname(library), 'etsy');
  const done = path.join(old, `.taken-${createHash('sha1').update(library).digest('hex').slice(0, 12)}`);
  if (!fs.existsSync(old) || fs.existsSync(done)) return;
  const others = othersBeside(library);
  for (const part of PARTS)
    for (const name of namesIn(path.join(old, part))) {
      const id = name.split('.')[0]!;
      const to = path.join(makeFolderIn(library, 'etsy', part), name);
      if (!isOurs(id) || fs.existsSync(to)) continue;
      const isShared = others.some((designs) => fs.existsSync(path.join(designs, id)));
      take(path.join(old, part, name), to, isShared);
    }
  if (PARTS.some((part) => namesIn(path.join(old, part)).length > 0)) fs.writeFileSync(done, '');
  else fs.rmSync(old, { recursive: true });
}
