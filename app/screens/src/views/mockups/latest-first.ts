type Work = () => Promise<unknown>;

/** Does one work after the other. What was asked for last comes first; what was asked for at once keeps its order. */
export class LatestFirst {
  readonly #urgent: Work[] = [];
  #groups: Work[][] = [];
  /** Takes what is asked for in this moment. */
  #open: Work[] | null = null;
  #isBusy = false;

  /** Urgent work comes before all that waits. */
  add<Result>(work: () => Promise<Result>, isUrgent = false): Promise<Result> {
    const { promise, resolve, reject } = Promise.withResolvers<Result>();
    (isUrgent ? this.#urgent : this.#group()).push(() => work().then(resolve, reject));
    if (!this.#isBusy) void this.#run();
    return promise;
  }

  #group(): Work[] {
    if (this.#open) return this.#open;
    const open: Work[] = [];
    this.#open = open;
    this.#groups = [...this.#groups.filter(({ length }) => length > 0), open];
    setTimeout(() => (this.#open = null));
    return open;
  }

  /** A frame lies between two works: the window stays responsive. */
  async #run(): Promise<void> {
    this.#isBusy = true;
    for (let work = this.#next(); work; work = this.#next()) {
      await work();
      await new Promise(requestAnimationFrame);
    }
    this.#isBusy = false;
  }

  #next(): Work | undefined {
    return this.#urgent.shift() ?? this.#groups.findLast(({ length }) => length > 0)?.shift();
  }
}
