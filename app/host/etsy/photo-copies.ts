import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { StagedPhoto } from '@vantelle/host-bridge';
import { MadeFiles, MONTH_MS, removeOlderThan } from '../files/made-files.ts';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { EtsyFolder } from './etsy-folder.ts';
import { stagedImages, type MadePhoto } from './staged.ts';

const HOST = 'listing-photos';
const WIDTH = 480;

const madeAt = (file: string): string =>
  `?${Math.round(fs.statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0)}`;

/** Shows windows small copies of listing photos, which pages can't load by themselves. */
export class PhotoCopies {
  readonly #folder: EtsyFolder;
  readonly #copies: MadeFiles;

  constructor(folder: EtsyFolder, userData: string) {
    const kept = path.join(userData, HOST);
    removeOlderThan(kept, MONTH_MS);
    this.#folder = folder;
    this.#copies = new MadeFiles(kept);
  }

  /**
   * The photos of a design as a window gets them. A photo that is made anew has another address, which nobody can guess: no
   * design shows the photos of another.
   */
  forWindow(id: string, photos: readonly MadePhoto[]): StagedPhoto[] {
    return photos.map(({ path: file, ...photo }) => {
      return { ...photo, thumb: `pellu://${HOST}/${id}/${encodeURIComponent(photo.name)}${madeAt(file)}` };
    });
  }

  find = (address: URL): Promise<string | null> | null => {
    if (address.host !== HOST) return null;
    const [, id = '', name = ''] = address.pathname.split('/').map(decodeURIComponent);
    const photo = DESIGN_ID.test(id) && stagedImages(this.#folder, id).find((made) => made.name === name);
    if (!photo || madeAt(photo.path) !== address.search) return Promise.resolve(null);
    const hash = createHash('sha1').update(address.href).digest('hex');
    return this.#copies.get(`${hash}.webp`, () => smaller(photo.path));
  };
}

async function smaller(picture: string): Promise<Uint8Array> {
  const { default: sharp } = await import('sharp');
  const small = sharp(picture).rotate().resize({ width: WIDTH, withoutEnlargement: true });
  return small.webp({ quality: 82 }).toBuffer();
}
