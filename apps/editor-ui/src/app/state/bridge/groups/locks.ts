import type { SceneObject } from '@vantelle/canvas-engine';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { cellOf } from '../table-cells.ts';
import { withPairs } from './pairs.ts';

/** Hiding and locking elements. */
export interface Locking {
  /** Shows the chosen elements when all of them are hidden, else hides them. */
  toggleSelectedVisible(): void;
  /** Unlocks the chosen elements when all of them are locked, else locks them. */
  toggleSelectedLock(): void;
  toggleLayerVisible(id: string): void;
  toggleLayerLock(id: string): void;
  /** Answers how many were locked. */
  unlockAll(): number;
  /** Unlocks an element with its frame, photo or table. */
  unlockObject(element: SceneObject): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Locking {}
}

const isLocked = ({ locked }: SceneObject): boolean => locked === true;

/** Takes elements out of the choice; the others stay chosen. */
function letGo(bridge: CanvasBridge, elements: readonly SceneObject[]): void {
  const chosen = bridge.eachTarget();
  const kept = chosen.filter((one) => !elements.includes(one));
  if (kept.length < chosen.length) bridge.chooseElements(kept);
}

const operations: Locking & ThisType<CanvasBridge> = {
  toggleSelectedVisible() {
    const chosen = withPairs(this, this.eachTarget());
    if (!chosen.length) return;
    const change = chosen.every(({ visible }) => !visible) ? 'show' : 'hide';
    this.chooseElements([]);
    for (const element of chosen) element[change]();
    this.afterLayerChange();
  },
  toggleSelectedLock() {
    const chosen = withPairs(this, this.eachTarget());
    if (!chosen.length) return;
    const change = chosen.every(isLocked) ? 'unlock' : 'lock';
    if (change === 'lock') this.chooseElements([]);
    for (const element of chosen) element[change]();
    this.afterLayerChange();
  },
  toggleLayerVisible(id) {
    const element = this.find(id);
    if (!element) return;
    const whole = withPairs(this, [element]);
    const change = element.visible ? 'hide' : 'show';
    if (change === 'hide') letGo(this, whole);
    for (const one of whole) one[change]();
    this.afterLayerChange();
  },
  toggleLayerLock(id) {
    const element = this.find(id);
    if (!element) return;
    // A frame that can still be moved would take its locked photo along.
    const whole = withPairs(this, [element]);
    const change = isLocked(element) ? 'unlock' : 'lock';
    if (change === 'lock') letGo(this, whole);
    for (const one of whole) one[change]();
    this.afterLayerChange();
  },
  unlockAll() {
    const locked = this.pageElements().filter(isLocked);
    for (const element of locked) element.unlock();
    if (locked.length) this.afterLayerChange();
    return locked.length;
  },
  unlockObject(element) {
    const page = this.pageElements();
    if (!page.includes(element)) return;
    // Words in a locked table lie in the way of the table.
    const table = cellOf(element, page)?.table;
    for (const one of withPairs(this, [table?.locked ? table : element])) one.unlock();
    this.afterLayerChange();
  },
};

export const locking: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
