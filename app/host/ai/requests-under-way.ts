import { MAX_BODY } from './admission.ts';

/** So many requests are worked on at once. */
const MOST_REQUESTS = 100;
/** What they hold in memory together: two of the largest pictures, or dozens of others. */
const MOST_BYTES = 2 * MAX_BODY;
/** A request of this size is taken all the same: it needs next to nothing. */
const SMALL = 256 * 1024;

/** A request that is worked on. */
export interface RequestPlace {
  /** Counts what it brings; false when that is too much beside the others. */
  hold(bytes: number): boolean;
  leave(): void;
}

/** Counts the requests that are worked on at once, so that no program can fill the memory or keep everybody waiting. */
export class RequestsUnderWay {
  #requests = 0;
  #bytes = 0;

  /** A place for one more; null when there is none. */
  enter(): RequestPlace | null {
    if (this.#requests >= MOST_REQUESTS) return null;
    this.#requests++;
    let held = 0;
    return {
      hold: (bytes) => {
        held += bytes;
        this.#bytes += bytes;
        return held <= SMALL || this.#bytes <= MOST_BYTES;
      },
      leave: () => {
        this.#requests--;
        this.#bytes -= held;
      },
    };
  }
}
