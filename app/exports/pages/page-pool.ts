import os from 'node:os';
import type { ExportPage } from './export-page.ts';

/** Milliseconds that pages wait for more work. */
const REST = 20_000;

/** What a page at work takes of the memory, in bytes. */
const PAGE_MEMORY = 300e6;

/**
 * Hidden pages of one kind. Each does one thing at a time and stays open for a while afterwards: a page that has worked
 * before is several times faster than a new one.
 */
export class PagePool {
  readonly #open: () => Promise<ExportPage>;
  readonly #idle: ExportPage[] = [];
  #atWork = 0;
  #rest?: NodeJS.Timeout;
  #hasEnded = false;

  constructor(open: () => Promise<ExportPage>) {
    this.#open = open;
  }

  /** Does some work with a page that nobody else uses meanwhile. One in which something failed is not used again. */
  async use<Result>(work: (page: ExportPage) => Promise<Result>): Promise<Result> {
    this.#atWork++;
    try {
      return await this.#lend(work);
    } finally {
      this.#atWork--;
    }
  }

  async #lend<Result>(work: (page: ExportPage) => Promise<Result>): Promise<Result> {
    const page = this.#idle.pop() ?? (await this.#open());
    try {
      const result = await work(page);
      this.#keep(page);
      return result;
    } catch (failure) {
      page.close();
      throw failure;
    }
  }

  /** Does the work for each item, on as many pages at once as may be; it stops at the first failure. */
  async each<Item, Result>(
    items: readonly Item[],
    work: (page: ExportPage, item: Item, index: number) => Promise<Result>,
    atOnce: number,
  ): Promise<Result[]> {
    const results: Result[] = [];
    let next = 0;
    const lane = async (page: ExportPage): Promise<void> => {
      while (next < items.length) {
        const index = next++;
        results[index] = await work(page, items[index]!, index);
      }
    };
    const lanes = Math.min(items.length, this.#fitting(atOnce));
    const running = Array.from({ length: lanes }, () => this.use(lane));
    try {
      await Promise.all(running);
      return results;
    } catch (failure) {
      next = items.length;
      await Promise.allSettled(running);
      throw failure;
    }
  }

  /** Opens pages ahead where fewer are left to start at once, and lets them practise: the first work is the slowest. */
  prepare(practice: (page: ExportPage) => Promise<unknown>, wanted = 1): void {
    const count = this.#fitting(wanted);
    if (this.#idle.length >= count) return;
    for (let page = 0; page < count; page++) this.use(practice).catch(() => {}); // whoever needs it is told
  }

  /** How many of the wanted pages the computer has memory and cores for: one at least. */
  #fitting(wanted: number): number {
    const room = this.#idle.length + Math.floor(os.freemem() / PAGE_MEMORY);
    const cores = os.availableParallelism() - this.#atWork;
    return Math.max(1, Math.min(wanted, room, cores));
  }

  /** Closes the pages that wait for work, and until `begin` each other one when it has done its own. */
  end(): void {
    this.#hasEnded = true;
    this.#closeIdle();
  }

  /** Lets pages wait for work. */
  begin(): void {
    this.#hasEnded = false;
  }

  #closeIdle(): void {
    clearTimeout(this.#rest);
    for (const page of this.#idle.splice(0)) page.close();
  }

  #keep(page: ExportPage): void {
    if (page.closed) return;
    this.#idle.push(page);
    clearTimeout(this.#rest);
    if (this.#hasEnded) this.#closeIdle();
    else this.#rest = setTimeout(() => this.#closeIdle(), REST).unref();
  }
}
