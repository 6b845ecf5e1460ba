import path from 'node:path';
import { PICTURE_PIXELS } from '@vantelle/design-format/limits';
import type { FindFile } from '@vantelle/desktop';
import type { Vault } from '@vantelle/vault';
import type { Metadata } from 'sharp';
import { asBitmap, tooLarge } from '../drawings/stand-ins.ts';
import { MadeFiles } from './made-files.ts';
import { isEndless, pictureContent } from './picture-content.ts';
import { memoryFor, SMALL_PICTURES } from './small-copies.ts';

/** More than a screen shows. */
const COPY_PIXELS = 16e6;
/** So much memory a picture may take while its copy is made, in bytes: any photo that can be added stays below. */
const MOST_MEMORY = 1.1e9;

const PICTURE = /\/([0-9a-f]{64})\.(?:png|jpe?g|webp|gif|avif|bmp)$/;

/**
 * What the window shows for a picture with very many pixels: a drawing of the same size that holds a smaller copy, so that
 * places and crops mean the same. Files are made by hidden pages, which get the picture itself.
 */
export class PageCopies {
  readonly #vault: Vault;
  readonly #copies: MadeFiles;
  /** The pictures that were found to need none. */
  readonly #usual = new Set<string>();
  /** One after the other, for the memory that each takes. */
  #making: Promise<string | null> = Promise.resolve(null);

  constructor(vault: Vault, userData: string) {
    this.#vault = vault;
    this.#copies = new MadeFiles(path.join(userData, SMALL_PICTURES));
  }

  find: FindFile = (address, asker) => {
    const hash = PICTURE.exec(address.pathname)?.[1];
    if (!hash || asker === 'hidden' || this.#usual.has(hash)) return null;
    // Undo may bring a deleted one back to the board.
    const picture = this.#vault.fileOf(hash) ?? this.#vault.deletedFile(hash);
    return picture ? this.#copyOf(hash, picture) : null;
  };

  async #copyOf(hash: string, picture: string): Promise<string | null> {
    const { size, header } = (await pictureContent(picture).catch(() => null)) ?? {};
    if (!size) return null;
    if (size.width * size.height <= PICTURE_PIXELS.drawnWhole) {
      this.#usual.add(hash);
      return null;
    }
    return this.#copies.get(`${hash}.svg`, async () => {
      const stated = { ...size, isStated: true };
      const copy = header && (await isReadable(picture, header)) && (await this.#inTurn(picture, header));
      return Buffer.from(copy ? asBitmap({ ...stated, picture: copy }) : tooLarge(stated));
    });
  }

  #inTurn(picture: string, header: Metadata): Promise<string | null> {
    return (this.#making = this.#making.then(() => smallerCopy(picture, header)).catch(() => null));
  }
}

const isReadable = async (picture: string, header: Metadata): Promise<boolean> =>
  header.width * header.height <= PICTURE_PIXELS.most &&
  memoryFor(header) <= MOST_MEMORY &&
  !(await isEndless(picture, header));

/** As a data address. A file that was cut off still shows what it has. */
async function smallerCopy(picture: string, { autoOrient, hasAlpha }: Metadata): Promise<string> {
  const { default: sharp } = await import('sharp');
  const share = Math.sqrt(COPY_PIXELS / (autoOrient.width * autoOrient.height));
  const [width, height] = [autoOrient.width, autoOrient.height].map((side) => Math.ceil(side * share));
  const small = sharp(picture, { failOn: 'none' }).autoOrient().resize(width, height, { fit: 'fill' });
  const bytes = await (
    hasAlpha ? small.png() : small.jpeg({ quality: 92, chromaSubsampling: '4:4:4' })
  ).toBuffer();
  return `data:image/${hasAlpha ? 'png' : 'jpeg'};base64,${bytes.toString('base64')}`;
}
