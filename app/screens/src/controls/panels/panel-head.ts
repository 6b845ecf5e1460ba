import { Injectable, signal, type Signal } from '@angular/core';

/** One level that a panel has been drilled down to. */
export interface Level {
  readonly name: Signal<string>;
  readonly count: Signal<number | null>;
  readonly backTo: Signal<string>;
  readonly back: () => void;
  readonly el: Element;
}

const isShown = ({ isConnected, parentElement: view }: Element): boolean =>
  isConnected && view !== null && view.checkVisibility() && !view.closest('[hidden]');

/**
 * The levels open inside a panel host, for its title line. The host provides it, and raises `seen` whenever what it
 * shows may have changed.
 */
@Injectable()
export class PanelHead {
  readonly all = signal<readonly Level[]>([]);
  readonly seen = signal(0);

  add(level: Level): void {
    this.all.update((all) => [...all, level]);
  }

  remove(level: Level): void {
    this.all.update((all) => all.filter((one) => one !== level));
  }

  /** The newest level whose view isn't hidden, or null. */
  current(): Level | null {
    this.seen();
    return this.all().findLast(({ el }) => isShown(el)) ?? null;
  }
}
