import { mongoObjectId, OrderCommand, type SceneObject } from '@vantelle/canvas-engine';
import { elementsIn } from '@vantelle/canvas-engine/commands/copies';
import { Group } from '@vantelle/canvas-engine/scene';
import { isFrame } from '@vantelle/design-format/collage/photo-frames';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { isTable, withWords } from '../table-cells.ts';
import { pairsOn, withPairs } from './pairs.ts';

/** Types of the pattern-filled classes, which can't be grouped. */
export const PATTERN_TYPES: ReadonlySet<string> = new Set(['imagePattern', 'textboxPattern']);

export type StackOrder = ConstructorParameters<typeof OrderCommand>[1];

/** The stack of elements: their order, groups, and taking elements away. */
export interface Stacking {
  order(move: StackOrder): void;
  /** Moves an element to a place in the stack, 0 at the bottom. */
  moveLayerTo(id: string, index: number): void;
  canGroup(): boolean;
  group(): boolean;
  canUngroup(): boolean;
  ungroup(): boolean;
  deleteSelected(): void;
  /** Takes off the element with this id, or, without one, the one at this place in the stack. */
  removeLayer(id: string, index?: number): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Stacking {}
}

/**
 * Takes elements off the page, tables with their words. What a mask showed is released first, or it would stay cut by a
 * shape that is gone.
 */
export function removeElements(bridge: CanvasBridge, chosen: readonly SceneObject[]): void {
  const canvas = bridge.canvas!;
  const elements = withWords(chosen, bridge.pageElements());
  const page = bridge.pageElements().flatMap(elementsIn);
  const masks = new Map(page.map((element) => [element.id, element]));
  const gone = new Set(elements.flatMap(elementsIn));
  for (const element of page) {
    const mask = masks.get((element.clipPath as SceneObject | undefined)?.id ?? '');
    if (mask && gone.has(element) !== gone.has(mask)) canvas.qtvUnClipPath(element, mask, false);
  }
  canvas.remove(...elements);
}

/** Whether elements lie between a picture and its mask, or a table and its words, where nobody sees them move. */
function isWithinOther(bridge: CanvasBridge, elements: readonly SceneObject[]): boolean {
  const stack = bridge.pageElements();
  const places = elements.map((element) => stack.indexOf(element));
  const wholes = [
    ...pairsOn(bridge).map(({ picture, mask }) => [mask, picture]),
    ...stack.filter(isTable).map((table) => withWords([table], stack)),
  ];
  return wholes.some((whole) => {
    if (whole.some((one) => elements.includes(one))) return false;
    const own = whole.map((one) => stack.indexOf(one));
    return places.some((place) => Math.min(...own) < place && place < Math.max(...own));
  });
}

const operations: Stacking & ThisType<CanvasBridge> = {
  order(move) {
    const chosen = this.eachTarget();
    if (!this.canvas || !chosen.length) return;
    const moved = withPairs(this, chosen);
    if (moved.length > chosen.length) this.chooseElements(moved);
    do new OrderCommand(this.canvas, move).execute();
    while (isWithinOther(this, moved));
    if (moved.length > chosen.length) this.chooseElements(chosen);
    this.afterLayerChange();
  },
  moveLayerTo(id, index) {
    const stack = this.pageElements();
    const at = Math.max(0, Math.min(index, stack.length - 1));
    const from = stack.findIndex((element) => element.id === id);
    if (from >= 0 && from !== at)
      this.moveLayers([id], { id: stack[at]!.id!, side: from < at ? 'above' : 'below' });
  },
  canGroup() {
    const members = this.eachTarget();
    return members.length > 1 && !members.some(({ type }) => PATTERN_TYPES.has(type));
  },
  group() {
    if (!this.canGroup()) return false;
    const canvas = this.canvas!;
    const chosen = new Set(withPairs(this, this.eachTarget()));
    const members = canvas.getObjects().filter((element) => chosen.has(element));
    const top = canvas.getObjects().indexOf(members.at(-1)!);
    canvas.discardActiveObject();
    canvas.remove(...members);
    const group = new Group(members);
    group.set({ id: mongoObjectId(), qtvElementType: 'group', qtvName: 'Group' });
    canvas.insertAt(top - members.length + 1, group);
    this.chooseElements([group]);
    this.afterLayerChange();
    return true;
  },
  canUngroup() {
    const element = this.activeObject();
    return element?.type === 'group' && element.qtvElementType !== 'shape';
  },
  ungroup() {
    if (!this.canUngroup()) return false;
    const canvas = this.canvas!;
    const group = this.activeObject() as Group;
    const at = canvas.getObjects().indexOf(group);
    canvas.discardActiveObject();
    canvas.remove(group);
    const members = group.removeAll();
    for (const member of members) member.set({ opacity: member.opacity * group.opacity });
    canvas.insertAt(at, ...members);
    // In their group they needed none.
    this.ownIds();
    this.chooseElements(members);
    this.afterLayerChange();
    return true;
  },
  deleteSelected() {
    const chosen = this.eachTarget();
    if (!chosen.length) return;
    const pair = this.clipPair(chosen[0]!);
    this.canvas!.discardActiveObject();
    removeElements(this, chosen);
    // An emptied frame is at hand for another photo, or to be deleted too.
    if (pair && isFrame(pair.mask) && this.find(pair.mask.id!)) this.canvas!.setActiveObject(pair.mask);
    this.afterLayerChange();
  },
  removeLayer(id, index = -1) {
    const element = id ? this.find(id) : this.pageElements()[index];
    if (!element || element.locked) return;
    if (this.eachTarget().includes(element)) this.chooseElements([]);
    removeElements(this, [element]);
    this.afterLayerChange();
  },
};

export const stacking: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
