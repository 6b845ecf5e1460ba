/** Each hidden page takes some hundred megabytes, and a design may have hundreds of drawings. */
const AT_ONCE = 3;

interface Turn {
  name: string;
  /** Somebody waits for it. */
  isUrgent: boolean;
  begin(): void;
}

/**
 * Lets a few things be done at a time: first what somebody waits for, and of that the newest. All else goes one by one, so
 * that it never takes every place.
 */
export class Turns {
  readonly #waiting: Turn[] = [];
  readonly #underWay = new Set<Turn>();

  async take<Result>(name: string, isUrgent: boolean, work: () => Promise<Result>): Promise<Result> {
    const { promise, resolve } = Promise.withResolvers<void>();
    const turn: Turn = { name, isUrgent, begin: resolve };
    this.#waiting.push(turn);
    this.#beginNext();
    await promise;
    try {
      return await work();
    } finally {
      this.#underWay.delete(turn);
      this.#beginNext();
    }
  }

  /** Somebody waits from now on for what may be in the queue already. */
  hurry(name: string): void {
    const turn = this.#waiting.find((one) => one.name === name);
    if (!turn) return;
    turn.isUrgent = true;
    this.#beginNext();
  }

  #beginNext(): void {
    if (this.#underWay.size >= AT_ONCE) return;
    const isQuiet = this.#underWay.values().every(({ isUrgent }) => isUrgent);
    const next =
      this.#waiting.findLast(({ isUrgent }) => isUrgent) ?? (isQuiet ? this.#waiting.at(-1) : undefined);
    if (!next) return;
    this.#waiting.splice(this.#waiting.indexOf(next), 1);
    this.#underWay.add(next);
    next.begin();
  }
}
