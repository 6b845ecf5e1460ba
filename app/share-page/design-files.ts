import type { DesignDocument } from '@vantelle/design-format';
import { shareDesignFiles, type SharedFont } from '@vantelle/design-format/share/share-design';
import type { PageFiles } from './page-files.ts';
import type { DesignSource } from './shared-work.ts';

/** A design that needs files of one version of its source. */
interface Needs {
  revision: number;
  design: DesignDocument;
  fonts: readonly SharedFont[];
}

/** Brings the files of a design into the page: first those without which nothing shows, then all others. */
export class DesignFiles {
  readonly #source: DesignSource;
  readonly #files: PageFiles;
  #others: Promise<unknown> = Promise.resolve();

  constructor(source: DesignSource, files: PageFiles) {
    this.#source = source;
    this.#files = files;
  }

  /** Settles when the first page can be drawn. */
  async fetch({ revision, design, fonts }: Needs): Promise<void> {
    const isMissing = (name: string): boolean => !this.#files.fileOf(name);
    const all = [...shareDesignFiles({ design, fonts: [...fonts] })].filter(isMissing);
    const [page] = design.pages;
    const first = shareDesignFiles({ design: { ...design, pages: [page!], music: null }, fonts: [...fonts] });
    const fetchOne = async (name: string): Promise<void> =>
      void this.#files.add(name, await this.#source.fetchFile(revision, name));
    const later = this.#source.addressOf ? all.filter((name) => !first.has(name)) : [];
    for (const name of later) this.#files.expect(name, this.#source.addressOf!(revision, name));
    await Promise.all(all.filter((name) => !later.includes(name)).map(fetchOne));
    this.#others = (async () => {
      for (const name of later) await fetchOne(name);
    })();
    this.#others.catch(() => {}); // whoever needs them asks again
  }

  /** Settles when every file is here; fails with a sentence when one can't be reached. */
  async whole(needs: Needs): Promise<void> {
    await this.#others.catch(() => {}); // what didn't come gets another chance
    await this.fetch(needs);
    await this.#others;
  }
}
