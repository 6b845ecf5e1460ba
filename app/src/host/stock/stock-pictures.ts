import { createHash } from 'node:crypto';
import path from 'node:path';
import type { StockHit } from '@vantelle/host-bridge';
import { MadeFiles } from '../files/made-files.ts';
import { ask, type Patience } from './service.ts';
import { isGood, serviceAnswered } from './stock-error.ts';

const ROOT = 'stock';
const MOST_BYTES = 32 * 1024 * 1024;
/** While a page waits for a picture, it holds one of the few connections that it has for everything it loads. */
const PATIENCE: Patience = { answer: 4000, piece: 4000 };

/** The pictures of search results. Pages reach nothing on the web, so the host fetches them, and they find them here. */
export class StockPictures {
  readonly #pictures: MadeFiles;
  /** The service's address of every picture that was given out, by its name here. */
  readonly #given = new Map<string, string>();

  constructor(folder: string) {
    this.#pictures = new MadeFiles(folder);
  }

  /** The hit as a window gets it. Its small picture is on its way by then; the larger one waits to be asked for. */
  withOwnAddresses = (hit: StockHit): StockHit => {
    const thumb = this.#giveOut(hit.thumb);
    void this.find(new URL(thumb));
    return { ...hit, thumb, ...(hit.preview && { preview: this.#giveOut(hit.preview) }) };
  };

  /** The file behind one of these addresses; null for any other, and when the service doesn't give it. */
  find = (address: URL): Promise<string | null> | null => {
    const name = address.host === ROOT ? address.pathname.slice(1) : '';
    const from = this.#given.get(name);
    return from ? this.#pictures.get(name, () => fetchPicture(from)) : null;
  };

  #giveOut(address: string): string {
    const ending = path.extname(URL.parse(address)?.pathname ?? '');
    const hash = createHash('sha1').update(address).digest('hex');
    const name = hash + (/^\.(?:png|webp|gif|mp4|webm)$/i.exec(ending)?.[0].toLowerCase() ?? '.jpg');
    this.#given.set(name, address);
    return `pellu://${ROOT}/${name}`;
  }
}

/** A tile whose picture doesn't come stays empty; the search itself says when the service is out of reach. */
async function fetchPicture(address: string): Promise<Uint8Array> {
  const answer = await ask(address, PATIENCE);
  if (isGood(answer.status)) return answer.body(MOST_BYTES);
  answer.drop();
  throw serviceAnswered(answer.status);
}
