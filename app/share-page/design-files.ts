import type { DesignDocument } from '@vantelle/design-format';
import { shareDesignFiles, type SharedFont } from '@vantelle/design-format/share/share-design';
import type { PageFiles } from './page-files.ts';
import type { DesignSource } from './shared-work.ts';

/** A design that needs files of one version of its source. */
export interface Needs {
  revision: number;
  design: DesignDocument;
  fonts: readonly SharedFont[];
  /** The files that this version has. */
  shared: ReadonlySet<string>;
}

/** How soon files are asked for again that couldn't be reached. */
const PAUSE_MS = 10_000;

/** Brings the files of a design into the page: first those without which nothing shows, then all others. */
export class DesignFiles {
  readonly #source: DesignSource;
  readonly #files: PageFiles;
  readonly #hasCome: (name: string, file: Blob) => void;
  #others: Promise<unknown> = Promise.resolve();
  #again?: ReturnType<typeof setTimeout>;

  constructor(source: DesignSource, files: PageFiles, hasCome: (name: string, file: Blob) => void) {
    this.#source = source;
    this.#files = files;
    this.#hasCome = hasCome;
  }

  /** Settles when the first page can be drawn, but for what is gone. */
  async fetch(needs: Needs): Promise<void> {
    const { revision, design, fonts, shared } = needs;
    clearTimeout(this.#again);
    const isMissing = (name: string): boolean => !this.#files.fileOf(name);
    const all = [...shareDesignFiles({ design, fonts: [...fonts] })].filter(isMissing);
    const [page] = design.pages;
    const first = shareDesignFiles({ design: { ...design, pages: [page!], music: null }, fonts: [...fonts] });
    const canWait = (name: string): boolean => !first.has(name) && shared.has(name);
    const later = this.#source.addressOf ? all.filter(canWait) : [];
    for (const name of later) this.#files.expect(name, this.#source.addressOf!(revision, name));
    const now = all.filter((name) => !later.includes(name));
    await Promise.all(now.map((name) => this.#fetchOne(revision, name)));
    this.#others = (async () => {
      for (const name of later) await this.#fetchOne(revision, name);
    })();
    this.#others.catch(() => {
      this.#again = setTimeout(() => void this.fetch(needs).catch(() => {}), PAUSE_MS);
    });
  }

  /** Settles when every file is here that isn't gone; fails with a sentence when one can't be reached. */
  async whole(needs: Needs): Promise<void> {
    await this.#others.catch(() => {}); // what didn't come gets another chance
    await this.fetch(needs);
    await this.#others;
  }

  async #fetchOne(revision: number, name: string): Promise<void> {
    const content = await this.#source.fetchFile(revision, name);
    if (!content) return;
    this.#files.add(name, content);
    this.#hasCome(name, this.#files.fileOf(name)!);
  }
}
