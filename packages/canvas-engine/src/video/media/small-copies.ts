import { SmallCopy, type SmallPicture } from './small-copy.ts';

/** Bytes of all copies together. */
const MOST_BYTES = 200e6;

/** A second of a clip's file. */
export interface FileMoment {
  url: string;
  seconds: number;
}

/** Small copies of clips, made while nothing else is to be done, so that any moment shows at once. */
export class SmallCopies {
  /** The one that was used last comes last. */
  readonly #copies = new Map<string, SmallCopy>();
  #run: object | null = null;

  at({ url, seconds }: FileMoment): Promise<SmallPicture | null> {
    return this.#copies.get(url)?.at(seconds) ?? Promise.resolve(null);
  }

  /** Copies these moments and what lies round them, in this order, until it is stopped. */
  async make(moments: Iterable<FileMoment>): Promise<void> {
    const run = (this.#run = {});
    const isWanted = (): boolean => this.#run === run;
    const hopeless = new Set<string>();
    for (const { url, seconds } of moments) {
      if (!isWanted()) return;
      if (hopeless.has(url)) continue;
      if (!(await this.#take(url).copy(seconds, isWanted))) hopeless.add(url);
      this.#shrink();
    }
  }

  stop(): void {
    this.#run = null;
  }

  close(): void {
    this.stop();
    for (const copy of this.#copies.values()) copy.close();
    this.#copies.clear();
  }

  #take(url: string): SmallCopy {
    const copy = this.#copies.get(url) ?? new SmallCopy(url);
    this.#copies.delete(url);
    this.#copies.set(url, copy);
    return copy;
  }

  #shrink(): void {
    const copies = [...this.#copies.values()];
    let bytes = copies.reduce((sum, copy) => sum + copy.bytes, 0);
    for (const copy of copies)
      while (bytes > MOST_BYTES && copy.bytes) {
        const before = copy.bytes;
        copy.shrink();
        bytes -= before - copy.bytes;
      }
  }
}
