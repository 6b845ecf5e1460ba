import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { ASSETS, ORIGIN } from '../server/loopback-server.ts';

/** A folder whose files a page may load, and its name in their addresses. */
export interface PageFolder {
  name: string;
  path: string;
}

export interface PageAddress {
  /** Without its fragment. */
  address: string;
  fragment: string;
  /** Of a page that is a file. */
  folder?: PageFolder;
}

/**
 * Where the browser finds a file, a private address or a web or data address. Files are served from the application's
 * own origin under the name of their folder, the same in every run.
 */
export function pageAddress(target: string): PageAddress {
  if (/^(data|https?|about|pellu):/.test(target)) {
    const url = new URL(target.replace(/^pellu:\/\//, ASSETS));
    const { hash } = url;
    url.hash = '';
    return { address: url.href, fragment: hash };
  }
  const [file, fragment] = splitFragment(target.startsWith('file:') ? fileURLToPath(target) : target);
  if (!fs.existsSync(file)) throw new Error(`The page ${file} is missing.`);
  const folder = path.dirname(path.resolve(file));
  const mark = createHash('sha256').update(folder).digest('hex').slice(0, 8);
  const name = `${path.basename(folder)}-${mark}`;
  const address = [ORIGIN, name, path.basename(file)].map((part, index) =>
    index ? encodeURIComponent(part) : part,
  );
  return { address: new URL(address.join('/')).href, fragment, folder: { name, path: folder } };
}

/** Folders may have a "#" in their names, too. */
function splitFragment(target: string): [file: string, fragment: string] {
  const cut = fs.existsSync(target) ? -1 : target.lastIndexOf('#');
  return cut < 0 ? [target, ''] : [target.slice(0, cut), target.slice(cut)];
}
