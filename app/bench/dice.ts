/*
 * Draws numbers, list items and colours from one seeded generator that all the methods share, so
 * the same calls in the same order give the same results, and one extra call shifts all later
 * ones.
 */
import { seeded } from '../../packages/canvas-engine/bench/workload.ts';

export type Values = Record<string, unknown>;

/** Chance, the same in every run. */
export class Dice {
  readonly next: () => number;

  constructor(seed: number) {
    this.next = seeded(seed);
  }

  between(low: number, high: number): number {
    return Math.round((low + this.next() * (high - low)) * 100) / 100;
  }

  one<Item>(list: readonly Item[]): Item {
    return list[Math.floor(this.next() * list.length)]!;
  }

  /**
   * Picks without repeats by taking items out of a copy; a count above the list's length would
   * give undefined entries.
   */
  some<Item>(list: readonly Item[], count: number): Item[] {
    const left = [...list];
    return Array.from({ length: count }, () => left.splice(Math.floor(this.next() * left.length), 1)[0]!);
  }

  colour(): string {
    return this.one(['#e63946', '#2a9d8f', '#203a72', '#f4a261', '#7b2cbf', '#111111', '#ffd166', '#ffffff']);
  }
}

export interface Look {
  /** The kinds that it suits; all without a list. */
  for?: readonly string[];
  make(dice: Dice, element: Values): Values;
}
