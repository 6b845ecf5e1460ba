/** The page as one text: `objects`, `background` and `backgroundImage`. */
export type Snapshot = string;

/** Texts worth keeping once: pictures that stand inside a page as data. */
const LONG_DATA = /"(data:[^"]{2000,})"/g;
const KEPT = /"kept-data:(\d+)"/g;

/** Keeps long data texts aside, so that a hundred snapshots of a page hold each picture once. */
export class DataTexts {
  readonly #texts: string[] = [];
  readonly #keys = new Map<string, number>();

  shorten(text: string): string {
    return text.replace(LONG_DATA, (_match, data: string) => {
      const known = this.#keys.get(data);
      const key = known ?? this.#texts.push(data) - 1;
      if (known === undefined) this.#keys.set(data, key);
      return `"kept-data:${key}"`;
    });
  }

  restore(text: string): string {
    return text.replace(KEPT, (match, key: string) =>
      this.#texts[Number(key)] ? `"${this.#texts[Number(key)]}"` : match,
    );
  }
}

/** The steps of one page: its snapshots before each change, and those that undo has taken back. */
export class PageHistory {
  static readonly MAX_STEPS = 100;
  /** Characters of all kept snapshots together; generous, since one page can be several million. */
  static readonly MAX_BYTES = 64_000_000;

  #past: Snapshot[] = [];
  #future: Snapshot[] = [];
  #current: Snapshot | null = null;
  /** Steps that are no longer kept, those of earlier pages included. */
  #dropped = 0;

  /** How many steps lie behind the present page, whether they are still kept or not: a mark of this moment. */
  get position(): number {
    return this.#dropped + this.#past.length;
  }
  get current(): Snapshot | null {
    return this.#current;
  }
  get canUndo(): boolean {
    return this.#past.length > 0;
  }
  get canRedo(): boolean {
    return this.#future.length > 0;
  }

  /** Begins anew with a page that has just been loaded. */
  reset(snapshot: Snapshot | null): void {
    this.#dropped = this.position;
    this.#past = [];
    this.#future = [];
    this.#current = snapshot;
  }

  /** Records the page after a change; false when nothing differs from the last step. */
  record(snapshot: Snapshot): boolean {
    if (snapshot === this.#current) return false;
    if (this.#current !== null) {
      this.#past.push(this.#current);
      this.#future = [];
      this.#dropOldest();
    }
    this.#current = snapshot;
    return true;
  }

  /** The page one step back, which becomes the present one; null at the beginning. */
  back(): Snapshot | null {
    return this.#step(this.#past, this.#future);
  }

  /** The page one step forward again; null at the end. */
  forward(): Snapshot | null {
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

  #step(from: Snapshot[], to: Snapshot[]): Snapshot | null {
    const next = from.pop();
    if (next === undefined || this.#current === null) return null;
    to.push(this.#current);
    this.#current = next;
    return next;
  }

  #dropOldest(): void {
    let characters = this.#past.reduce((sum, { length }) => sum + length, 0);
    while (this.#past.length > PageHistory.MAX_STEPS || characters > PageHistory.MAX_BYTES) {
      characters -= this.#past.shift()!.length;
      this.#dropped += 1;
    }
  }
}
