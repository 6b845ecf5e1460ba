import fs from 'node:fs/promises';
import path from 'node:path';
import { fileType } from '@vantelle/design-format/files/file-types';
import { isStoredFile } from '@vantelle/vault/assets/stored-files';
import { libraryFile } from '@vantelle/vault/library-file';

const LIBRARY = 'pellu://vault/';

/** The stored file at an address, or null: a stranger's design may name the library's own records. */
function fileAt(root: string, address: string): string | null {
  if (!address.startsWith(LIBRARY)) return null;
  const name = URL.parse(address)?.pathname.slice(1);
  if (!name || /%(?![0-9a-f]{2})/i.test(name)) return null;
  const file = path.resolve(root, decodeURIComponent(name));
  return isStoredFile(path.relative(root, file).replaceAll(path.sep, '/')) ? file : null;
}

/** Files of the library as data addresses, so that what holds them stands alone. Each is read once. */
export class LibraryFiles {
  readonly #root: string;
  readonly #read = new Map<string, Promise<string | null>>();

  constructor(root: string) {
    this.#root = path.resolve(root);
  }

  /** Null for an address that names no stored file. */
  dataAddress(address: string): Promise<string | null> {
    const known = this.#read.get(address);
    if (known) return known;
    const reading = this.#dataAt(address).catch(() => null);
    this.#read.set(address, reading);
    return reading;
  }

  async #dataAt(address: string): Promise<string | null> {
    const file = fileAt(this.#root, address);
    if (!file) return null;
    return `data:${fileType(file)};base64,${await fs.readFile(libraryFile(this.#root, file), 'base64')}`;
  }
}
