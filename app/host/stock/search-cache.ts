import fs from 'node:fs';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import type { StockPage } from '@vantelle/host-bridge';
import { writeFileWhole } from '@vantelle/vault/stores/json-files';
import { removeOlderThan } from '../files/made-files.ts';

const DAY_MS = 24 * 60 * 60 * 1000;

type KeptPage = Omit<StockPage, 'cached'>;

interface Entry {
  at: number;
  data: KeptPage;
}

const isFresh = ({ at }: Entry): boolean => Date.now() - at < DAY_MS;

/** Keeps the service's answers for a day, as it asks; a file that can't be read or written never stops a search. */
export class SearchCache {
  readonly #folder: string;
  readonly #entries = new Map<string, Entry>();

  constructor(folder: string) {
    this.#folder = folder;
  }

  get(id: string): KeptPage | null {
    const known = this.#entries.get(id);
    const entry = known && isFresh(known) ? known : this.#read(id);
    if (!entry || !isFresh(entry)) return null;
    this.#entries.set(id, entry);
    return entry.data;
  }

  keep(id: string, data: KeptPage): void {
    const entry = { at: Date.now(), data };
    this.#entries.set(id, entry);
    try {
      fs.mkdirSync(this.#folder, { recursive: true });
      writeFileWhole(this.#fileOf(id), JSON.stringify(entry));
    } catch {
      // Until the end of this run it is there all the same.
    }
  }

  /** Forgets the answers that name a file: its address no longer holds. */
  forget(file: string): void {
    for (const [id, { data }] of this.#entries) {
      if (!data.hits.some((hit) => hit.file === file)) continue;
      this.#entries.delete(id);
      fs.rmSync(this.#fileOf(id), { force: true });
    }
  }

  /** Removes answers that are too old, and the pictures of theirs that were shown. */
  prune(): void {
    removeOlderThan(this.#folder, DAY_MS);
  }

  #read(id: string): Entry | null {
    try {
      const { at, data } = record(JSON.parse(fs.readFileSync(this.#fileOf(id), 'utf8')));
      return typeof at === 'number' && Array.isArray(record(data).hits)
        ? { at, data: data as KeptPage }
        : null;
    } catch {
      return null;
    }
  }

  #fileOf = (id: string): string => path.join(this.#folder, `${id}.json`);
}
