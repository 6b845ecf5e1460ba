import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { holding, type IText } from '@vantelle/canvas-engine/scene';
import { BoardCanvas } from './board-canvas.ts';
import { BoardSteps } from './board-steps.ts';
import { typeOn } from './letters/changed-words.ts';
import { Choice, type Aside } from './choice.ts';

/** Does work on elements as if they were chosen, while the person's own choice stays and they go on typing. */
@Injectable({ providedIn: 'root' })
export class BesideChoice {
  readonly #board = inject(BoardCanvas);
  readonly #choice = inject(Choice);
  readonly #steps = inject(BoardSteps);

  /** Does one part of such work, which waits for nothing, as a step of its own. */
  do<Result>(aside: Aside, work: () => Result): Result {
    // The words that were typed until now are the person's own step.
    if (this.#choice.typed()) this.#steps.changed();
    const chosen = this.#choice.elements();
    // Chosen with others, an element counts its place from theirs.
    const isShared = chosen.length > 1 && aside.elements.some((element) => chosen.includes(element));
    if (isShared) this.#steps.choose([]);
    const typed = (aside.elements as readonly IText[]).filter(({ isEditing }) => isEditing);
    this.#choice.aside = aside;
    try {
      return this.#steps.alone(() => {
        // The change is meant for all letters, whichever are selected.
        const result = typed[0] ? holding(typed[0], { isEditing: false }, work) : work();
        aside.then?.();
        return result;
      }, 'beside');
    } finally {
      this.#choice.aside = null;
      typed.forEach(typeOn);
      if (isShared) this.#steps.choose(chosen.filter(({ canvas }) => canvas === this.#board.canvas));
      else this.#choice.read();
    }
  }

  /** Lets work add an element without choosing it; `shape` belongs to the same step. Null when nothing was added. */
  async add(
    add: () => unknown,
    shape: (element: SceneObject) => void,
    free?: Aside['free'],
  ): Promise<SceneObject | null> {
    let added: SceneObject | null = null;
    const aside: Aside = { elements: [], free };
    aside.then = () => {
      const [element] = aside.elements;
      if (added || !element) return;
      added = element;
      shape(element);
    };
    await this.do(aside, add);
    return added;
  }
}
