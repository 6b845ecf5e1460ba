import { signal } from '@angular/core';
import type { KeptCard } from '@vantelle/host-bridge';

/** The cards of things that the person keeps, newest first. */
export class KeptCards {
  readonly #word: string;
  readonly #all = signal<readonly KeptCard[]>([]);
  readonly all = this.#all.asReadonly();

  /** `word` begins the names that are proposed, as in "My element 2". */
  constructor(word: string) {
    this.#word = word;
  }

  set(cards: readonly KeptCard[]): void {
    this.#all.set(cards);
  }

  find(id: string): KeptCard | null {
    return this.all().find((card) => card.id === id) ?? null;
  }

  /** The first name that is free. */
  nextName(): string {
    const taken = new Set(this.all().map(({ name }) => name));
    let [name, count] = [this.#word, 1];
    while (taken.has(name)) name = `${this.#word} ${++count}`;
    return name;
  }

  /** A new card stands first. */
  add(card: KeptCard): void {
    this.#all.update((cards) => [card, ...cards.filter(({ id }) => id !== card.id)]);
  }

  /** A card that was renamed stays where it is. */
  replace(card: KeptCard): void {
    this.#all.update((cards) => cards.map((one) => (one.id === card.id ? card : one)));
  }

  remove(id: string): void {
    this.#all.update((cards) => cards.filter((card) => card.id !== id));
  }
}

/** What to say after something was kept, and of how many pictures it went without. */
export function savedNote(name: string, place: string, leftOut: number, why: string): string {
  const items = leftOut === 1 ? 'item was' : 'items were';
  const left = leftOut ? ` ${why}, so ${leftOut} selected ${items} left out.` : '';
  return `Saved “${name}” to ${place}.${left}`;
}
