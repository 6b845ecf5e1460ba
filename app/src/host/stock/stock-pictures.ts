import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { StockHit } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { ask, isOfService, type Patience } from './service.ts';
import { isGood } from './stock-error.ts';

const ROOT = 'stock';
const MOST_BYTES = 32 * 1024 * 1024;

/** The pictures of search results. Pages reach nothing on the web, so the host fetches them when they are first shown. */
export class StockPictures {
  readonly #folder: string;
  readonly #patience: Patience;
  /** The service's address of every picture that was given out, by its name here. */
  readonly #given = new Map<string, string>();
  readonly #coming = new Map<string, Promise<string | null>>();

  constructor(folder: string, patience: Patience) {
    this.#folder = folder;
    this.#patience = patience;
  }

  /** The hit as a window gets it. */
  withOwnAddresses = (hit: StockHit): StockHit => ({
    ...hit,
    thumb: this.#giveOut(hit.thumb),
    ...(hit.preview && { preview: this.#giveOut(hit.preview) }),
  });

  /** The file behind one of these addresses; null for any other, and when the service doesn't give it. */
  find = (address: URL): Promise<string | null> | null => {
    if (address.host !== ROOT) return null;
    const name = address.pathname.slice(1);
    const from = this.#given.get(name);
    if (!from) return null;
    const coming = this.#coming.get(name) ?? this.#fetch(name, from).finally(() => this.#coming.delete(name));
    this.#coming.set(name, coming);
    return coming;
  };

  #giveOut(address: string): string {
    if (!isOfService(address)) return '';
    const ending = path.extname(URL.parse(address)!.pathname);
    const hash = createHash('sha1').update(address).digest('hex');
    const name = hash + (/^\.(?:png|webp|gif|mp4|webm)$/i.exec(ending)?.[0].toLowerCase() ?? '.jpg');
    this.#given.set(name, address);
    return `pellu://${ROOT}/${name}`;
  }

  async #fetch(name: string, from: string): Promise<string | null> {
    const file = path.join(this.#folder, name);
    if (fs.existsSync(file)) return file;
    try {
      const answer = await ask(from, this.#patience);
      if (!isGood(answer.status)) return (answer.drop(), null);
      const bytes = await answer.body(MOST_BYTES);
      fs.mkdirSync(this.#folder, { recursive: true });
      writeFileWhole(file, bytes);
      return file;
    } catch {
      // The tile stays empty; the search itself says when the service is out of reach.
      return null;
    }
  }
}
