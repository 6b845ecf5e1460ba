import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../open-page.ts';
import { cellOf } from '../elements/table-cells.ts';
import { withPairs } from '../groups/paired-pictures.ts';

const isLocked = ({ locked }: SceneObject): boolean => locked === true;

/** Takes elements out of the choice; the others stay chosen. False when none of them was. */
function letGo(page: OpenPage, elements: readonly SceneObject[]): boolean {
  const chosen = page.chosen();
  const kept = chosen.filter((one) => !elements.includes(one));
  if (kept.length < chosen.length) page.choose(kept);
  return kept.length < chosen.length;
}

/** Hiding and locking elements. */
@Injectable({ providedIn: 'root' })
export class Locks {
  readonly #page = inject(OpenPage);
  /** The locked elements that the page points out while nothing is chosen. */
  pointedOut: readonly SceneObject[] = [];

  /** Shows the chosen elements when all of them are hidden, else hides them. */
  toggleSelectedVisible(): void {
    const chosen = withPairs(this.#page, this.#page.chosen());
    if (!chosen.length) return;
    this.#page.changeLayers(() => {
      const change = chosen.every(({ visible }) => !visible) ? 'show' : 'hide';
      this.#page.choose([]);
      for (const element of chosen) element[change]();
    });
  }

  /** Unlocks the chosen elements when all of them are locked, else locks them. Without any, those that are pointed out are chosen again. */
  toggleSelectedLock(): void {
    const chosen = withPairs(this.#page, this.#page.chosen());
    if (!chosen.length) return this.unlockPointedOut();
    this.#page.changeLayers(() => {
      const change = chosen.every(isLocked) ? 'unlock' : 'lock';
      if (change === 'lock') this.#page.choose([]);
      for (const element of chosen) element[change]();
      this.pointedOut = chosen;
    });
  }

  toggleLayerVisible(id: string): void {
    const element = this.#page.find(id);
    if (!element) return;
    this.#page.changeLayers(() => {
      const whole = withPairs(this.#page, [element]);
      const change = element.visible ? 'hide' : 'show';
      if (change === 'hide') letGo(this.#page, whole);
      for (const one of whole) one[change]();
    });
  }

  toggleLayerLock(id: string): void {
    const element = this.#page.find(id);
    if (!element) return;
    this.#page.changeLayers(() => {
      // A frame that can still be moved would take its locked photo along.
      const whole = withPairs(this.#page, [element]);
      const change = isLocked(element) ? 'unlock' : 'lock';
      const isChosen = change === 'lock' && letGo(this.#page, whole);
      for (const one of whole) one[change]();
      if (isChosen) this.pointedOut = whole;
    });
  }

  unlockPointedOut(): void {
    const locked = this.pointedOut;
    void this.#page.asOneStep(() => locked.forEach((element) => this.unlockObject(element)));
    this.#page.choose(locked);
  }

  /** Answers how many were locked. */
  unlockAll(): number {
    const locked = this.#page.pageElements().filter(isLocked);
    if (locked.length) this.#page.changeLayers(() => locked.forEach((element) => element.unlock()));
    return locked.length;
  }

  /** Unlocks an element with its frame, photo or table. */
  unlockObject(element: SceneObject): void {
    const page = this.#page.pageElements();
    if (!page.includes(element)) return;
    this.#page.changeLayers(() => {
      // Words in a locked table lie in the way of the table.
      const table = cellOf(element, page)?.table;
      for (const one of withPairs(this.#page, [table?.locked ? table : element])) one.unlock();
    });
  }
}
