/** A file whose parts are read when they are looked at: clips are larger than memory should hold. */
export interface Source {
  size: number;
  /** What all its readers may do together. */
  work: Work;
  read(from: number, to: number): Promise<Uint8Array<ArrayBuffer>>;
}

/** For each byte of a file: its smallest parts have two, and readers look at some parts more than once. */
const PER_BYTE = 200;
/** So much work lets a file do that is hardly there. */
const LEAST = 1_000_000;
/** A few milliseconds' worth. */
const BREATH = 5_000_000;
/** What looking at any part costs, in bytes. */
const LOOK = 50;

/** What was done on this thread since others had their turn, in bytes looked at. */
let sinceBreath = 0;

/**
 * What may be done for a file, in bytes looked at: in proportion to its size, so that none that was made for it keeps
 * readers busy. Now and then others on the same thread get their turn.
 */
export class Work {
  /** How many files lie around this one. */
  readonly depth: number;
  #left: number;

  constructor(size: number, depth = 0) {
    this.depth = depth;
    this.#left = LEAST + size * PER_BYTE;
  }

  /** Whether it is somebody else's turn; then `breathe` comes next. */
  spend(bytes: number): boolean {
    this.#left -= LOOK + bytes;
    sinceBreath += LOOK + bytes;
    if (this.#left < 0) throw new RangeError('The file leads its readers in circles.');
    return sinceBreath > BREATH;
  }

  async breathe(): Promise<void> {
    sinceBreath = 0;
    await new Promise((resolve) => void setTimeout(resolve));
  }
}

export function inMemory(bytes: Uint8Array<ArrayBuffer>, depth = 0): Source {
  const work = new Work(bytes.length, depth);
  return {
    size: bytes.length,
    work,
    async read(from, to) {
      if (work.spend(to - from)) await work.breathe();
      return bytes.subarray(from, to);
    },
  };
}

/** As much is read at once: a clip has many parts of a few bytes. */
const WINDOW = 65_536;

export function inBlob(file: Blob): Source {
  const work = new Work(file.size);
  let [start, known] = [0, new Uint8Array()];
  const bytesIn = async (from: number, to: number) =>
    new Uint8Array(await file.slice(from, to).arrayBuffer());
  return {
    size: file.size,
    work,
    async read(from, to) {
      if (work.spend(to - from)) await work.breathe();
      if (to - from > WINDOW) return bytesIn(from, to);
      if (from < start || Math.min(to, file.size) > start + known.length)
        [start, known] = [from, await bytesIn(from, from + WINDOW)];
      return known.subarray(from - start, to - start);
    },
  };
}
