/** Texts worth keeping once: pictures that stand inside a page as data. */
const LONG_DATA = /"(data:[^"]{2000,})"/g;
/** A key stands between line feeds, which JSON without indentation never holds: no page can hold one of its own. */
const KEPT = /\n(\d+)\n/g;

/** Keeps long data texts aside, so that a hundred snapshots of a page hold each picture once. */
export class DataTexts {
  readonly #texts = new Map<string, string>();
  readonly #keys = new Map<string, string>();
  #last = 0;
  /** Characters of all texts together. */
  size = 0;

  shorten(page: string): string {
    // Most pages have none, and looking for long ones takes a while on those that hold long drawings.
    if (!page.includes('"data:')) return page;
    return page.replace(LONG_DATA, (_match, data: string) => {
      const key = this.#keys.get(data) ?? this.#keep(data);
      return `\n${key}\n`;
    });
  }

  restore(page: string): string {
    return page.replace(KEPT, (_match, key: string) => `"${this.#texts.get(key) ?? ''}"`);
  }

  /** Forgets the texts that none of these shortened pages holds. */
  keepFor(pages: readonly string[]): void {
    const used = new Set(pages.flatMap((page) => Array.from(page.matchAll(KEPT), ([, key]) => key)));
    for (const [key, data] of this.#texts) {
      if (used.has(key)) continue;
      this.#texts.delete(key);
      this.#keys.delete(data);
      this.size -= data.length;
    }
  }

  #keep(data: string): string {
    const key = String(++this.#last);
    this.#texts.set(key, data);
    this.#keys.set(data, key);
    this.size += data.length;
    return key;
  }
}

/** The steps of one page: its snapshots before each change, and those that undo has taken back. */
export class PageHistory {
  static readonly MAX_STEPS = 100;
  /** Characters of all kept snapshots together; generous, since one page can be several million. */
  static readonly MAX_BYTES = 64_000_000;

  #texts = new DataTexts();
  #past: string[] = [];
  #future: string[] = [];
  #current: string | null = null;
  /** Steps that are no longer kept, those of earlier pages included. */
  #dropped = 0;

  /** How many steps lie behind the present page, whether they are still kept or not: a mark of this moment. */
  get position(): number {
    return this.#dropped + this.#past.length;
  }
  get current(): string | null {
    return this.#current === null ? null : this.#texts.restore(this.#current);
  }
  get canUndo(): boolean {
    return this.#past.length > 0;
  }
  get canRedo(): boolean {
    return this.#future.length > 0;
  }

  /** Begins anew with a page that has just been loaded. */
  reset(page: string | null): void {
    this.#dropped = this.position;
    this.#past = [];
    this.#future = [];
    this.#texts = new DataTexts();
    this.now(page);
  }

  /** Says what the present page is, without a step. */
  now(page: string | null): void {
    this.#current = page === null ? null : this.#texts.shorten(page);
  }

  /** Records the page after a change; false when nothing differs from the last step. */
  record(page: string): boolean {
    const snapshot = this.#texts.shorten(page);
    if (snapshot === this.#current) return false;
    if (this.#current !== null) {
      this.#past.push(this.#current);
      this.#future = [];
    }
    this.#current = snapshot;
    this.#dropOldest();
    return true;
  }

  /** The page one step back, which becomes the present one; null at the beginning. */
  back(): string | null {
    return this.#step(this.#past, this.#future);
  }

  /** The page one step forward again; null at the end. */
  forward(): string | null {
    return this.#step(this.#future, this.#past);
  }

  /** Makes one step of all that was recorded since `mark`. */
  foldSince(mark: number): void {
    const steps = this.position - mark;
    if (steps < 2) return;
    const before = Math.max(0, this.#past.length - steps);
    this.#past.splice(before + 1);
    this.#dropped = mark - before;
  }

  /** The same history, which goes on by itself. */
  copy(): PageHistory {
    const copy = new PageHistory();
    copy.#texts = this.#texts;
    copy.#past = [...this.#past];
    copy.#future = [...this.#future];
    copy.#current = this.#current;
    copy.#dropped = this.#dropped;
    return copy;
  }

  #step(from: string[], to: string[]): string | null {
    const next = from.pop();
    if (next === undefined || this.#current === null) return null;
    to.push(this.#current);
    this.#current = next;
    return this.current;
  }

  #dropOldest(): void {
    while (this.#past.length > PageHistory.MAX_STEPS) this.#drop();
    while (this.#past.length && this.#characters() > PageHistory.MAX_BYTES) {
      const before = this.#texts.size;
      this.#texts.keepFor([...this.#past, ...this.#future, this.#current ?? '']);
      if (this.#texts.size === before) this.#drop();
    }
  }

  #drop(): void {
    this.#past.shift();
    this.#dropped += 1;
  }

  #characters(): number {
    return this.#past.reduce((sum, { length }) => sum + length, this.#texts.size);
  }
}
