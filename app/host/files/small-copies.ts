import fs from 'node:fs';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { PICTURE_PIXELS } from '@vantelle/design-format/limits';
import type { Vault } from '@vantelle/vault';
import type { Metadata } from 'sharp';
import { TILE } from '../drawings/stand-ins.ts';
import { MadeFiles } from './made-files.ts';
import { isEndless, pictureContent } from './picture-content.ts';

const WIDTH = 240;
/** Of a strip that is higher than any list shows it. */
const MOST_HEIGHT = 4800;
/** The folder of the small pictures, each named after the content that it shows. */
export const SMALL_PICTURES = 'small-pictures';

/**
 * So much memory a picture may take while it is made smaller, in bytes. Lists ask for several at once, and two megabytes may
 * hold two gigabytes.
 */
const MOST_MEMORY = 400e6;

/** A picture that unpacks to more bytes takes seconds. Photos of cameras are read in a smaller size, and don't count. */
const HEAVY = 150e6;
/** So long a list waits for such a one, in milliseconds: the window asks for few files at a time, and designs need theirs. */
const PATIENCE = 1000;

/** A stored picture that gets a copy; drawings get theirs when they are first drawn. */
const PICTURE = /\/([0-9a-f]{64})\.(?!svg$)\w+$/;

/** Small copies of the library's pictures for lists, made when they are first shown and kept. */
export class SmallCopies {
  readonly #vault: Vault;
  readonly #folder: string;
  readonly #copies: MadeFiles;
  /** The heavy pictures whose copies are under way. They are made one after the other, so that other work goes on. */
  readonly #heavy = new Set<string>();
  #making: Promise<unknown> = Promise.resolve();

  constructor(vault: Vault, userData: string) {
    this.#vault = vault;
    this.#folder = path.join(userData, SMALL_PICTURES);
    this.#copies = new MadeFiles(this.#folder);
  }

  /** The small copy that an address asks for; null for any other address, and for a file that is no picture. */
  find = (address: URL): Promise<string | null> | null => {
    if (!asksForSmall(address)) return null;
    const hash = PICTURE.exec(address.pathname)?.[1];
    const picture = hash && this.#vault.fileOf(hash);
    return picture ? this.#copyOrTile(hash, picture) : null;
  };

  /** A plain tile stands for a heavy picture until its copy is there. */
  async #copyOrTile(hash: string, picture: string): Promise<string | null> {
    const copy = this.#copies.get(`${hash}.webp`, () => this.#make(picture));
    await Promise.race([copy, sleep(PATIENCE, null, { ref: false })]);
    return this.#heavy.has(picture) ? this.#copies.get('tile.svg', async () => Buffer.from(TILE)) : copy;
  }

  /** A tile where no copy can be made: the picture itself may lock up the window. */
  async #make(picture: string): Promise<Uint8Array> {
    const content = await pictureContent(picture);
    if (!content) throw new Error('That is no picture.');
    const { header } = content;
    const isReadable = header && !isBomb(header) && !(await isEndless(picture, header));
    const copy =
      isReadable && (await (isHeavy(header) ? this.#inTurn(picture) : smaller(picture)).catch(() => null));
    return copy || smaller(Buffer.from(TILE));
  }

  #inTurn(picture: string): Promise<Uint8Array> {
    this.#heavy.add(picture);
    const copy = this.#making.then(() => smaller(picture)).finally(() => this.#heavy.delete(picture));
    this.#making = copy.catch(() => {});
    return copy;
  }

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

const unpacked = ({ width, height, channels, depth }: Metadata): number =>
  width * height * channels * (depth === 'ushort' ? 2 : 1);

const isHeavy = (header: Metadata): boolean =>
  unpacked(header) > HEAVY && (header.format !== 'jpeg' || header.isProgressive);

/** The bytes that a picture takes while it is made smaller; next to none for those that can be read line by line. */
export function memoryFor(header: Metadata): number {
  const { format, isProgressive, orientation = 1 } = header;
  const isReadByLine = !isProgressive && (format === 'jpeg' || (format === 'png' && orientation === 1));
  return isReadByLine ? 0 : unpacked(header);
}

/** Whether a picture takes more memory than any list is worth. */
const isBomb = (header: Metadata): boolean =>
  header.width * header.height > PICTURE_PIXELS.most || memoryFor(header) > MOST_MEMORY;

/** A picture as small as lists show it. One that was cut off shows what it has. */
export async function smaller(picture: string | Buffer): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp');
  const small = sharp(picture, { failOn: 'none' })
    .rotate()
    .resize(WIDTH, MOST_HEIGHT, { fit: 'inside', withoutEnlargement: true });
  return small.webp({ quality: 80 }).toBuffer();
}
