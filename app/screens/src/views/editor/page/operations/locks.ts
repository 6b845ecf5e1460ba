import { inject, Injectable } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { CanvasBridge } from '../canvas-bridge.ts';
import { cellOf } from '../table-cells.ts';
import { withPairs } from '../paired-pictures.ts';

const isLocked = ({ locked }: SceneObject): boolean => locked === true;

/** Takes elements out of the choice; the others stay chosen. */
function letGo(bridge: CanvasBridge, elements: readonly SceneObject[]): void {
  const chosen = bridge.eachTarget();
  const kept = chosen.filter((one) => !elements.includes(one));
  if (kept.length < chosen.length) bridge.chooseElements(kept);
}

/** Hiding and locking elements. */
@Injectable({ providedIn: 'root' })
export class Locks {
  readonly #bridge = inject(CanvasBridge);

  /** Shows the chosen elements when all of them are hidden, else hides them. */
  toggleSelectedVisible(): void {
    const chosen = withPairs(this.#bridge, this.#bridge.eachTarget());
    if (!chosen.length) return;
    const change = chosen.every(({ visible }) => !visible) ? 'show' : 'hide';
    this.#bridge.chooseElements([]);
    for (const element of chosen) element[change]();
    this.#bridge.afterLayerChange();
  }

  /** Unlocks the chosen elements when all of them are locked, else locks them. */
  toggleSelectedLock(): void {
    const chosen = withPairs(this.#bridge, this.#bridge.eachTarget());
    if (!chosen.length) return;
    const change = chosen.every(isLocked) ? 'unlock' : 'lock';
    if (change === 'lock') this.#bridge.chooseElements([]);
    for (const element of chosen) element[change]();
    this.#bridge.afterLayerChange();
  }

  toggleLayerVisible(id: string): void {
    const element = this.#bridge.find(id);
    if (!element) return;
    const whole = withPairs(this.#bridge, [element]);
    const change = element.visible ? 'hide' : 'show';
    if (change === 'hide') letGo(this.#bridge, whole);
    for (const one of whole) one[change]();
    this.#bridge.afterLayerChange();
  }

  toggleLayerLock(id: string): void {
    const element = this.#bridge.find(id);
    if (!element) return;
    // A frame that can still be moved would take its locked photo along.
    const whole = withPairs(this.#bridge, [element]);
    const change = isLocked(element) ? 'unlock' : 'lock';
    if (change === 'lock') letGo(this.#bridge, whole);
    for (const one of whole) one[change]();
    this.#bridge.afterLayerChange();
  }

  /** Answers how many were locked. */
  unlockAll(): number {
    const locked = this.#bridge.pageElements().filter(isLocked);
    for (const element of locked) element.unlock();
    if (locked.length) this.#bridge.afterLayerChange();
    return locked.length;
  }

  /** Unlocks an element with its frame, photo or table. */
  unlockObject(element: SceneObject): void {
    const page = this.#bridge.pageElements();
    if (!page.includes(element)) return;
    // Words in a locked table lie in the way of the table.
    const table = cellOf(element, page)?.table;
    for (const one of withPairs(this.#bridge, [table?.locked ? table : element])) one.unlock();
    this.#bridge.afterLayerChange();
  }
}
