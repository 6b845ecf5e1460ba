/**
 * Who may take what the pointer does on the board. They are asked in the order of their places, the lowest first; the
 * first that answers something has it, and the others, and the canvas, never hear of it.
 */
export class Takers<Happening, Answer> {
  #takers: readonly { place: number; take: (happening: Happening) => Answer | null | undefined }[] = [];

  /** Answers what takes the taker off the list again. */
  add(take: (happening: Happening) => Answer | null | undefined, place: number): () => void {
    const mine = { place, take };
    this.#takers = [...this.#takers, mine].toSorted((one, other) => one.place - other.place);
    return () => {
      this.#takers = this.#takers.filter((one) => one !== mine);
    };
  }

  ask(happening: Happening): Answer | null {
    for (const { take } of this.#takers) {
      const answer = take(happening);
      if (answer) return answer;
    }
    return null;
  }
}
