import fs from 'node:fs';
import path from 'node:path';
import type { Vault } from '@vantelle/vault';
import { TILE } from '../drawings/stand-ins.ts';
import { MOST_PIXELS } from './huge-picture.ts';
import { MadeFiles } from './made-files.ts';

const WIDTH = 240;
/** The folder of the small pictures, each named after the content that it shows. */
export const SMALL_PICTURES = 'small-pictures';

/**
 * So much memory a picture may take while it is made smaller, in bytes. Lists ask for several at once, and two megabytes may
 * hold two gigabytes.
 */
const MOST_MEMORY = 400e6;

/** A stored picture that gets a copy; drawings get theirs when they are first drawn. */
const PICTURE = /\/([0-9a-f]{64})\.(?:png|jpe?g|webp|gif)$/;

/** Small copies of the library's pictures for lists, made when they are first shown and kept. */
export class SmallCopies {
  readonly #vault: Vault;
  readonly #folder: string;
  readonly #copies: MadeFiles;

  constructor(vault: Vault, userData: string) {
    this.#vault = vault;
    this.#folder = path.join(userData, SMALL_PICTURES);
    this.#copies = new MadeFiles(this.#folder);
  }

  /** The small copy that an address asks for; null for any other address, and when a picture can't be made smaller. */
  find = (address: URL): Promise<string | null> | null => {
    if (!asksForSmall(address)) return null;
    const hash = PICTURE.exec(address.pathname)?.[1];
    const picture = hash && this.#vault.fileOf(hash);
    const make = async (): Promise<Uint8Array> =>
      smaller((await isBomb(picture!)) ? Buffer.from(TILE) : picture!);
    return picture ? this.#copies.get(`${hash}.webp`, make) : null;
  };

  /** Removes the copies of pictures that the library no longer holds. */
  prune(): void {
    if (!fs.existsSync(this.#folder)) return;
    for (const name of fs.readdirSync(this.#folder)) {
      if (!this.#vault.fileOf(path.parse(name).name))
        fs.rmSync(path.join(this.#folder, name), { force: true });
    }
  }
}

export const asksForSmall = (address: URL): boolean => address.searchParams.get('w') === String(WIDTH);

/** Whether a picture takes more memory than any list is worth. Only some can be read line by line. */
async function isBomb(picture: string): Promise<boolean> {
  const { default: sharp } = await import('sharp');
  const header = await sharp(picture, { limitInputPixels: false }).metadata();
  const { width, height, channels, depth, format, isProgressive, orientation = 1 } = header;
  const isReadByLine = !isProgressive && (format === 'jpeg' || (format === 'png' && orientation === 1));
  const bytes = width * height * channels * (depth === 'ushort' ? 2 : 1);
  return width * height > MOST_PIXELS || (!isReadByLine && bytes > MOST_MEMORY);
}

/** A picture as small as lists show it. */
export async function smaller(picture: string | Buffer): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp');
  const small = sharp(picture).rotate().resize({ width: WIDTH, withoutEnlargement: true });
  return small.webp({ quality: 80 }).toBuffer();
}
