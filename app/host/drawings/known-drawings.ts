import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { Desktop, FindFile } from '@vantelle/desktop';
import type { Vault } from '@vantelle/vault';
import { MadeFiles } from '../files/made-files.ts';
import { asksForSmall, SMALL_PICTURES, smaller } from '../files/small-copies.ts';
import { jsonOrNull } from '../json-or-null.ts';
import { type DrawingTimes, type FirstLook, firstLook, PageLost } from './first-look.ts';
import { asBitmap, REFUSAL, TILE } from './stand-ins.ts';
import { Turns } from './turns.ts';

const DRAWING = /\/([0-9a-f]{64})\.svg$/;

/** No larger drawing can be added by hand. A small package may hold one of half a gigabyte. */
const MOST_BYTES = 80 * 1024 * 1024;

/** So long a page of a file may work on a drawing that is to be sharp at any size. */
const SHARP_MS = 3000;

interface Host {
  vault: Vault;
  desktop: Desktop;
}

/** Whether somebody waits for a drawing, and its file where the library lacks it. */
interface Asked {
  isUrgent?: boolean;
  content?: Uint8Array;
}

/**
 * SVG files, each of which a hidden page draws once before anybody sees it: any may lock up the page that shows it. Lists
 * get only the small picture that comes of that. How long it took tells whether pages get the drawing or a bitmap.
 */
class KnownDrawings {
  readonly #host: Host;
  readonly #folder: string;
  readonly #files: MadeFiles;
  readonly #turns = new Turns();
  /** Those that nothing could be found out about. The next run tries again. */
  readonly #untried = new Map<string, DrawingTimes>();

  constructor(host: Host) {
    const { userData } = host.desktop.folders;
    this.#host = host;
    this.#folder = path.join(userData, SMALL_PICTURES);
    this.#files = new MadeFiles(this.#folder);
    // Older versions kept theirs apart.
    fs.rmSync(path.join(userData, 'drawn-pictures'), { recursive: true, force: true });
  }

  /** What to show at the address of a stored drawing; null for one that may show itself, and for any other address. */
  find: FindFile = (address, asker) => {
    const hash = DRAWING.exec(address.pathname)?.[1];
    if (!hash || !this.#fileOf(hash)) return null;
    if (asksForSmall(address)) return this.#smallPicture(hash);
    // Textures are our own drawings, and looked at closely.
    if (this.#host.vault.sourceOf(hash) === 'texture') return null;
    const isHidden = asker === 'hidden';
    // Hidden pages can be given up, and waiting for each other they would all stand still.
    return isHidden && !this.isKnown(hash) ? null : this.#onPage(hash, isHidden);
  };

  isKnown = (hash: string): boolean =>
    this.#untried.has(hash) || fs.existsSync(path.join(this.#folder, `${hash}.json`));

  /** Draws a stored drawing, or one that is about to be stored, unless that was done before. */
  async know(hash: string, { isUrgent = false, content }: Asked = {}): Promise<DrawingTimes> {
    const untried = this.#untried.get(hash);
    if (untried) return untried;
    if (isUrgent) this.#turns.hurry(hash);
    const note = await this.#files.get(`${hash}.json`, async () => {
      const draw = async (): Promise<DrawingTimes> => this.#draw(hash, content ?? (await this.#read(hash)));
      const times = await this.#turns.take(hash, isUrgent, draw);
      return Buffer.from(JSON.stringify(times));
    });
    const times = note && (jsonOrNull(await fs.promises.readFile(note, 'utf8')) as DrawingTimes | null);
    return times || (this.#untried.get(hash) ?? { small: 0 });
  }

  /** Refuses a drawing that is about to be added and can't be drawn in good time. */
  async refuseEndless(content: Uint8Array, name: string): Promise<void> {
    const hash = createHash('sha256').update(content).digest('hex');
    const { small, large } = await this.know(hash, { isUrgent: true, content });
    if (small === null || large === null)
      throw new Error(`${name} takes too long to draw; save it as a PNG and add that instead`);
  }

  /** Undo may bring a deleted one back to the board. */
  #fileOf = (hash: string): string | null =>
    this.#host.vault.fileOf(hash) ?? this.#host.vault.deletedFile(hash);

  #read = (hash: string): Promise<Uint8Array> => fs.promises.readFile(this.#fileOf(hash)!);

  /** Another drawing may end the browser before this one has its page: that is no reason to trust it. */
  async #look(svg: Uint8Array): Promise<FirstLook> {
    try {
      return await firstLook(this.#host.desktop, svg);
    } catch (failure) {
      if (failure instanceof PageLost) throw failure;
      return firstLook(this.#host.desktop, svg);
    }
  }

  async #draw(hash: string, svg: Uint8Array): Promise<DrawingTimes> {
    if (svg.length > MOST_BYTES) return { small: null };
    const look = this.#look(svg).catch((failure: unknown) => {
      this.#untried.set(hash, { small: failure instanceof PageLost ? null : 0 });
      throw failure;
    });
    const { times, picture, bitmap } = await look;
    if (picture) await this.#files.get(`${hash}.webp`, () => smaller(bytesOf(picture.picture)));
    if (bitmap) await this.#files.get(`${hash}.svg`, async () => Buffer.from(asBitmap(bitmap)));
    return times;
  }

  async #smallPicture(hash: string): Promise<string | null> {
    await this.know(hash, { isUrgent: true });
    const picture = path.join(this.#folder, `${hash}.webp`);
    return fs.existsSync(picture) ? picture : this.#files.get('tile.svg', async () => Buffer.from(TILE));
  }

  async #onPage(hash: string, isForFile: boolean): Promise<string | null> {
    const { small, large } = await this.know(hash, { isUrgent: true });
    if (small === null) return this.#files.get('refusal.svg', async () => Buffer.from(REFUSAL));
    const isFast = large === undefined || (isForFile && large !== null && large < SHARP_MS);
    return isFast ? null : path.join(this.#folder, `${hash}.svg`);
  }
}

const bytesOf = (dataAddress: string): Buffer =>
  Buffer.from(dataAddress.slice(dataAddress.indexOf(',') + 1), 'base64');

const known = new WeakMap<Vault, KnownDrawings>();

/** The drawings of a library. */
export function knownDrawings(host: Host): KnownDrawings {
  const drawings = known.get(host.vault) ?? new KnownDrawings(host);
  known.set(host.vault, drawings);
  return drawings;
}
