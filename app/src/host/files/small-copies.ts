import fs from 'node:fs';
import path from 'node:path';
import type { Vault } from '@vantelle/vault';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';

const WIDTH = 240;
/** A stored picture that is worth a copy; drawings are small, and sharp at any size. */
const PICTURE = /\/([0-9a-f]{64})\.(?:png|jpe?g|webp|gif)$/;

/** Small copies of the library's pictures for lists, made when they are first shown and kept. */
export class SmallCopies {
  readonly #vault: Vault;
  readonly #folder: string;
  readonly #coming = new Map<string, Promise<string | null>>();

  constructor(vault: Vault, userData: string) {
    this.#vault = vault;
    this.#folder = path.join(userData, 'small-pictures');
  }

  /** The small copy that an address asks for; null for any other address, and when a picture can't be made smaller. */
  find = (address: URL): Promise<string | null> | null => {
    if (address.searchParams.get('w') !== String(WIDTH)) return null;
    const hash = PICTURE.exec(address.pathname)?.[1];
    if (!hash) return null;
    const coming = this.#coming.get(hash) ?? this.#make(hash).finally(() => this.#coming.delete(hash));
    this.#coming.set(hash, coming);
    return coming;
  };

  /** Removes the copies of pictures that the library no longer holds. */
  prune(): void {
    if (!fs.existsSync(this.#folder)) return;
    for (const name of fs.readdirSync(this.#folder)) {
      if (!this.#vault.fileOf(path.parse(name).name))
        fs.rmSync(path.join(this.#folder, name), { force: true });
    }
  }

  async #make(hash: string): Promise<string | null> {
    const copy = path.join(this.#folder, `${hash}.webp`);
    if (fs.existsSync(copy)) return copy;
    const picture = this.#vault.fileOf(hash);
    if (!picture) return null;
    try {
      const { default: sharp } = await import('sharp');
      const small = sharp(picture).rotate().resize({ width: WIDTH, withoutEnlargement: true });
      const bytes = await small.webp({ quality: 80 }).toBuffer();
      fs.mkdirSync(this.#folder, { recursive: true });
      writeFileWhole(copy, bytes);
      return copy;
    } catch {
      // A damaged picture or a full disk: the window gets the picture as it is.
      return null;
    }
  }
}
