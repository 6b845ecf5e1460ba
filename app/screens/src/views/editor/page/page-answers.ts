interface Answer {
  of: unknown;
  answer: unknown;
}

/**
 * What is asked about the page as a whole takes a look at each of its elements. While one change goes on in steps, as
 * with a slider, the first step's answers hold for all: which elements there are, and which belong together.
 */
export class PageAnswers {
  readonly #known = new Map<string, Answer>();
  #stack: readonly unknown[] = [];
  #isStep = false;
  /** The last thing that happened to the page was such a step. */
  #isBetween = false;

  /** Ends a change of a page whose elements are `stack`. `isStep`: more of the same change is to come. */
  during(isStep: boolean, stack: readonly unknown[], end: () => void): void {
    const isSame = stack.length === this.#stack.length && stack.every((one, at) => one === this.#stack[at]);
    if (!isStep || !isSame) this.#known.clear();
    this.#stack = isSame ? this.#stack : [...stack];
    this.#isStep = this.#isBetween = isStep;
    try {
      end();
    } finally {
      this.#isStep = false;
    }
  }

  /** The answer to a question about an element, or about none. */
  ask<Result>(question: string, of: unknown, find: () => Result): Result {
    return this.#answer(this.#isStep, question, of, find);
  }

  /** The same for those who ask with every frame, and so between the steps. */
  askInFrame<Result>(question: string, of: unknown, find: () => Result): Result {
    return this.#answer(this.#isBetween, question, of, find);
  }

  #answer<Result>(isShared: boolean, question: string, of: unknown, find: () => Result): Result {
    const known = isShared && this.#known.get(question);
    if (known && known.of === of) return known.answer as Result;
    const answer = find();
    if (isShared) this.#known.set(question, { of, answer });
    return answer;
  }

  /** Something has happened to the page; nothing is forgotten when that is a step of the same change. */
  forget(): void {
    if (this.#isStep) return;
    this.#isBetween = false;
    this.#known.clear();
  }
}
