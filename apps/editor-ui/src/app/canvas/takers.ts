/**
 * Who may take what the pointer does on the board, in a fixed order. The first that answers something has it; the
 * others, and the canvas, never hear of it.
 */
export class Takers<Name extends string, Happening, Answer> {
  readonly #order: readonly Name[];
  readonly #takers = new Map<Name, (happening: Happening) => Answer | null | undefined>();

  constructor(order: readonly Name[]) {
    this.#order = order;
  }

  /** Answers what takes the taker off the list again. */
  add(name: Name, take: (happening: Happening) => Answer | null | undefined): () => void {
    this.#takers.set(name, take);
    return () => {
      if (this.#takers.get(name) === take) this.#takers.delete(name);
    };
  }

  ask(happening: Happening): Answer | null {
    for (const name of this.#order) {
      const answer = this.#takers.get(name)?.(happening);
      if (answer) return answer;
    }
    return null;
  }
}
