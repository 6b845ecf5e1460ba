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

/** So long the design waits for the pictures of its first page, and then shows without those that are still to come. */
const PATIENCE_MS = 10_000;

const pause = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Brings the files of a design into the page: first those without which nothing shows, then all others. */
export class DesignFiles {
  readonly #source: DesignSource;
  readonly #files: PageFiles;
  readonly #hasCome: (name: string, file: Blob) => void;
  #others: Promise<void> = Promise.resolve();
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
    const { addressOf } = this.#source;
    const isFont = (name: string): boolean => fonts.some(({ file }) => file === name);
    const canWait = (name: string): boolean => Boolean(addressOf) && shared.has(name) && !isFont(name);
    for (const name of all.filter(canWait)) this.#files.expect(name, addressOf!(revision, name));
    const isLater = (name: string): boolean => canWait(name) && !first.has(name);
    const now = all.filter((name) => !isLater(name));
    const needed = now.filter((name) => !canWait(name)).map((name) => this.#fetchOne(revision, name));
    const wished = Promise.allSettled(now.filter(canWait).map((name) => this.#fetchOne(revision, name)));
    await Promise.all([...needed, Promise.race([wished, pause(PATIENCE_MS)])]);
    this.#others = this.#fetchAll(revision, all.filter(canWait), wished);
    this.#others.catch(() => {
      this.#again = setTimeout(() => void this.fetch(needs).catch(() => {}), PAUSE_MS);
    });
  }

  /** Brings what isn't here once others have come. One that can't be reached holds up none behind it. */
  async #fetchAll(revision: number, names: readonly string[], others: Promise<unknown>): Promise<void> {
    await others;
    const failures: unknown[] = [];
    for (const name of names)
      if (!this.#files.fileOf(name))
        await this.#fetchOne(revision, name).catch((failure: unknown) => failures.push(failure));
    if (failures.length) throw failures[0];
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
