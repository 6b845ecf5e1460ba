import { inject, Injectable, signal } from '@angular/core';
import { Board } from './board.ts';
import { TOOLBAR } from './floating-bars/on-stage.ts';

/** Between what stays in sight and what stands below it. */
const AIR = 16;

/** Pushes the page up while something stands over the lower part of the board, as the colour box does on a phone. */
@Injectable({ providedIn: 'root' })
export class PageLift {
  readonly #board = inject(Board);
  readonly #by = signal(0);
  /** In screen pixels. */
  readonly by = this.#by.asReadonly();
  #isWanted = false;
  #isPressed = false;

  constructor() {
    addEventListener('pointerdown', () => (this.#isPressed = true), true);
    for (const type of ['pointerup', 'pointercancel']) addEventListener(type, () => this.#letGo(), true);
  }

  /** Keeps a box on the screen above an edge there, as far as the toolbar leaves room. */
  keepAbove(edge: number, { top, bottom }: DOMRectReadOnly): void {
    const board = this.#board.stage()?.parentElement?.getBoundingClientRect();
    if (!board) return;
    const needed = bottom + AIR - edge;
    const possible = top - board.top - TOOLBAR;
    this.#isWanted = true;
    this.#by.update((by) => Math.max(0, Math.round(by + Math.min(needed, possible))));
  }

  /** Lets the page come back, though never under a finger: that would drag what it has touched. */
  end(): void {
    this.#isWanted = false;
    if (!this.#isPressed) this.#by.set(0);
  }

  #letGo(): void {
    this.#isPressed = false;
    // The canvas hears of the end of a touch only after this.
    setTimeout(() => this.#isWanted || this.#by.set(0));
  }
}
