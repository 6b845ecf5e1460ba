import type { Page } from '@vantelle/design-format';
import { DataTexts } from './data-texts.ts';

/** A state of the page that undo or redo brings back. */
interface Step {
  page: string;
  /** Names the change between that state and the next: the same one after it was taken back and repeated. */
  change: number;
  /** When the change was done, taken back or repeated last. */
  time: number;
}

let lastMoment = 0;

/** A moment later than all before: steps of different pages, and of designs, are compared by it. */
export const nextMoment = (): number => ++lastMoment;

const lengthOf = (steps: readonly Step[]): number => steps.reduce((sum, { page }) => sum + page.length, 0);

/** The steps of one page: its snapshots before each change, and those that undo has taken back. */
export class PageSteps {
  static readonly MAX_STEPS = 100;
  /** Characters of all kept snapshots together; generous, since one page can be several million. */
  static readonly MAX_CHARACTERS = 64_000_000;

  /** Names the page, wherever it lies in its design. */
  readonly id = crypto.randomUUID();
  /** What the design stores of the page as the steps know it; null while the design is closed. */
  stored: Page['elements'] | null;
  /** Whether the page is still as it was left will be seen when it is shown. */
  #isBack = false;
  #texts = new DataTexts();
  #past: Step[] = [];
  #future: Step[] = [];
  #current: string | null = null;
  /** Steps that are no longer kept, and the change of the last one. */
  #dropped = { count: 0, change: 0 };

  constructor(stored: Page['elements'] | null = null) {
    this.stored = stored;
  }

  /** How many steps lie behind the present page, whether they are still kept or not. */
  get position(): number {
    return this.#dropped.count + this.#past.length;
  }
  /** Names what was done last: the page is as it was whenever this was the same. */
  get change(): number {
    return this.#past.at(-1)?.change ?? this.#dropped.change;
  }
  get current(): string | null {
    return this.#current === null ? null : this.#texts.restore(this.#current);
  }
  /** When the step was done that undo would take back; 0 without one. */
  get done(): number {
    return this.#past.at(-1)?.time ?? 0;
  }
  /** When the step was taken back that redo would repeat; 0 without one. */
  get undone(): number {
    return this.#future.at(-1)?.time ?? 0;
  }
  get characters(): number {
    return lengthOf(this.#past) + lengthOf(this.#future) + (this.#current?.length ?? 0) + this.#texts.size;
  }

  /** The page is shown. What was changed about it elsewhere is a step; where it comes back otherwise than it was left, it begins anew. */
  show(page: string, stored: Page['elements'] | null): void {
    if (this.#isBack && this.#texts.shorten(page) !== this.#current) this.forget();
    if (this.#isBack || this.stored === stored) this.now(page);
    else this.record(page);
    this.stored = stored;
    this.#isBack = false;
  }

  /** The design was closed and opened again, or replaced. */
  comeBack(stored: Page['elements']): void {
    this.stored = stored;
    this.#isBack = true;
  }

  /** Says what the present page is, without a step. */
  now(page: string): void {
    this.#current = this.#texts.shorten(page);
  }

  /** Records the page after a change; false when nothing differs from the last step. */
  record(page: string): boolean {
    const snapshot = this.#texts.shorten(page);
    if (snapshot === this.#current) return false;
    if (this.#current !== null) {
      const time = nextMoment();
      this.#past.push({ page: this.#current, change: time, time });
      this.#future = [];
    }
    this.#current = snapshot;
    this.#dropOldest();
    return true;
  }

  /** The page one step back, which becomes the present one; null at the beginning. */
  back(): string | null {
    return this.#step(this.#past, this.#future);
  }

  /** The page one step forward again; null at the end. */
  forward(): string | null {
    return this.#step(this.#future, this.#past);
  }

  forgetUndone(): void {
    this.#future = [];
  }

  /** Lets go of everything. */
  forget(): void {
    this.#dropped = { count: this.position, change: this.change };
    this.#past = [];
    this.#future = [];
    this.#current = null;
    this.#texts = new DataTexts();
  }

  /** Remembers this moment; the answer goes back to it. */
  remember(): () => void {
    const [past, future, current] = [[...this.#past], [...this.#future], this.#current];
    return () => {
      this.#past = past;
      this.#future = future;
      this.#current = current;
    };
  }

  #step(from: Step[], to: Step[]): string | null {
    const next = from.at(-1);
    if (!next || this.#current === null) return null;
    from.pop();
    to.push({ page: this.#current, change: next.change, time: nextMoment() });
    this.#current = next.page;
    return this.current;
  }

  #dropOldest(): void {
    while (this.#past.length > PageSteps.MAX_STEPS) this.#drop();
    while (this.#past.length && lengthOf(this.#past) + this.#texts.size > PageSteps.MAX_CHARACTERS) {
      const before = this.#texts.size;
      this.#texts.keepFor(
        [...this.#past, ...this.#future].map(({ page }) => page).concat(this.#current ?? ''),
      );
      if (this.#texts.size === before) this.#drop();
    }
  }

  #drop(): void {
    const { change } = this.#past.shift()!;
    this.#dropped = { count: this.#dropped.count + 1, change };
  }
}
