import { createHash } from 'node:crypto';
import path from 'node:path';
import { MadeFiles } from './made-files.ts';

/** Pictures that are fetched side by side; each takes a connection and a file. */
const AT_ONCE = 10;
const ENDING = /^\.(?:png|webp|gif|mp4|webm)$/i;

/** Pictures of an outside service. Pages reach nothing on the web, so the host fetches them, and they find them here. */
export class GivenPictures {
  readonly #root: string;
  readonly #pictures: MadeFiles;
  readonly #fetch: (address: string) => Promise<Uint8Array>;
  /** The service's address of every picture that was given out, by its name here. */
  readonly #given = new Map<string, string>();
  readonly #waiting: (() => void)[] = [];
  #fetching = 0;

  /** The addresses begin with `pellu://<root>/`. */
  constructor(root: string, folder: string, fetch: (address: string) => Promise<Uint8Array>) {
    this.#root = root;
    this.#pictures = new MadeFiles(folder);
    this.#fetch = fetch;
  }

  /** The address under which pages can load a picture of the service. */
  give(address: string): string {
    const ending = path.extname(URL.parse(address)?.pathname ?? '');
    const hash = createHash('sha1').update(address).digest('hex');
    const name = hash + (ENDING.exec(ending)?.[0].toLowerCase() ?? '.jpg');
    this.#given.set(name, address);
    return `pellu://${this.#root}/${name}`;
  }

  /** The file behind one of these addresses; null for any other, and when the service doesn't give it. */
  find = (address: URL): Promise<string | null> | null => {
    const name = address.host === this.#root ? address.pathname.slice(1) : '';
    const from = this.#given.get(name);
    return from ? this.#pictures.get(name, () => this.#fetchInTurn(from)) : null;
  };

  async #fetchInTurn(from: string): Promise<Uint8Array> {
    if (this.#fetching >= AT_ONCE) await new Promise<void>((resolve) => this.#waiting.push(resolve));
    this.#fetching++;
    try {
      return await this.#fetch(from);
    } finally {
      this.#fetching--;
      this.#waiting.shift()?.();
    }
  }
}
