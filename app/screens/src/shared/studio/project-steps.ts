import { computed, signal } from '@angular/core';
import {
  amend,
  commit,
  inEveryStep,
  stepBack,
  stepForward,
  type ProjectHistory,
} from '@vantelle/design-format';
import { handOver } from '../../controls/fields/hand-over.ts';

/**
 * An edit: answers a new project, or the very same one when it has nothing to change. Written as a method, so that the
 * work of every studio passes for work on some project.
 */
export type Change<Project> = { edit(project: Project): Project }['edit'];

/** A project that is edited, with its steps, and with what the person is trying on it. */
export class ProjectSteps<Project> {
  readonly #history = signal<ProjectHistory<Project> | null>(null);
  protected readonly history = this.#history.asReadonly();
  readonly #trial = signal<Change<Project> | null>(null);
  readonly #finishers = new Set<() => void>();

  /** The project as the last step left it. */
  readonly present = computed(() => this.#history()?.present ?? null);
  /** There are changes that aren't saved, or something is being tried. */
  protected readonly unsaved = signal(false);
  /** The project as the screens show it: with what is being tried. Null while none is open. */
  readonly project = computed(() => {
    const present = this.present();
    const trial = this.#trial();
    return present !== null && trial ? trial(present) : present;
  });
  /** What shows isn't a step yet. An undo, a save or a new document ends that, and the gesture behind it. */
  readonly isTrying = computed(() => this.project() !== this.present());
  readonly #turns = signal(0);
  /** How often a step was taken back or repeated. */
  readonly turns = this.#turns.asReadonly();
  readonly canUndo = computed(() => this.isTrying() || Boolean(this.#history()?.past.length));
  readonly canRedo = computed(() => !this.isTrying() && Boolean(this.#history()?.future.length));

  /** Makes a change one step; false when it has changed nothing. What is being tried stays, on top of it. */
  apply(change: Change<Project>): boolean {
    return this.#step((history) => {
      const next = change(history.present);
      return next === history.present ? history : commit(history, next);
    });
  }

  /** A step that only shows another part of the project. What was taken back stays: redo leads back there first. */
  visit(change: Change<Project>): boolean {
    const before = this.#history();
    const isDone = this.apply(change);
    if (isDone && before?.future.length)
      this.#step((history) => ({ ...history, future: [before.present, ...before.future] }));
    return isDone;
  }

  /**
   * Shows a change at once, without a step: a drag, a slider that moves, words that are being typed. It takes the place
   * of the last one, and is made on the project as it is at each moment, whatever else changes meanwhile.
   */
  preview(change: Change<Project>): void {
    this.#trial.set(change);
    if (this.isTrying()) this.unsaved.set(true);
    // It would take back the next change of the same thing.
    else this.#trial.set(null);
  }

  /** Makes one step of what shows; false when nothing was being tried. */
  settle(): boolean {
    const shown = this.project();
    this.#trial.set(null);
    return this.#step((history) => (shown === history.present ? history : commit(history, shown!)));
  }

  /** Shows the project again as the last step left it. */
  discard(): void {
    this.#trial.set(null);
  }

  /** Changes the project without a step of its own. */
  amend(change: Change<Project>): void {
    this.#step((history) => {
      const next = change(history.present);
      return next === history.present ? history : amend(history, next);
    });
  }

  /** Changes the project in every step, so that undo doesn't bring back what was: its name, a file that is gone. */
  amendAll(change: Change<Project>): void {
    this.#step((history) => inEveryStep(history, change));
  }

  undo(): void {
    this.finish();
    this.#turn(stepBack);
  }

  redo(): void {
    this.finish();
    this.#turn(stepForward);
  }

  /** Whoever makes something bit by bit finishes it here, before it is saved, taken back or put away. Answers what ends that. */
  beforeLeaving(finish: () => void): () => void {
    this.#finishers.add(finish);
    return () => this.#finishers.delete(finish);
  }

  /** Makes a step of what the person is typing, drawing or dragging. */
  finish(): void {
    handOver();
    for (const finish of this.#finishers) finish();
    this.settle();
  }

  /** Puts another project with its steps in place of the open one, or none. Answers the open one with its steps. */
  protected begin(history: ProjectHistory<Project> | null, unsaved = false): ProjectHistory<Project> | null {
    const before = this.#history();
    this.#trial.set(null);
    this.#history.set(history);
    this.unsaved.set(unsaved);
    return before;
  }

  #turn(take: Change<ProjectHistory<Project>>): void {
    if (this.#step(take)) this.#turns.update((turns) => turns + 1);
  }

  #step(take: Change<ProjectHistory<Project>>): boolean {
    const before = this.#history();
    const after = before && take(before);
    if (after === before) return false;
    this.#history.set(after);
    this.unsaved.set(true);
    return true;
  }
}
