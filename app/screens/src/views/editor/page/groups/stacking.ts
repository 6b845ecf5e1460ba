import { inject, Injectable } from '@angular/core';
import { mongoObjectId, OrderCommand, type SceneObject, type StackOrder } from '@vantelle/canvas-engine';
import { blendThrough } from '@vantelle/canvas-engine/groups/blending';
import { elementsIn } from '@vantelle/canvas-engine/commands/copies';
import { Group } from '@vantelle/canvas-engine/scene';
import { isPhotoFrame } from '@vantelle/design-format/collage/photo-frames';
import { keepLooksOf } from './group-looks.ts';
import { OpenPage } from '../open-page.ts';
import { Regrouping, PATTERN_TYPES } from './regrouping.ts';
import { clipPair } from './masks.ts';
import { isTable, withWords } from '../elements/table-cells.ts';
import { masksAmong } from '../elements/shown-through.ts';
import { pairsOn, withPairs } from './paired-pictures.ts';

/**
 * Takes elements off the page, tables with their words. What a mask showed is released first, or it would stay cut by a
 * shape that is gone.
 */
export function removeElements(page: OpenPage, chosen: readonly SceneObject[]): void {
  const canvas = page.canvas!;
  const elements = withWords(chosen, page.pageElements());
  const all = page.pageElements().flatMap(elementsIn);
  const gone = new Set(elements.flatMap(elementsIn));
  for (const [element, mask] of masksAmong(all))
    if (gone.has(element) !== gone.has(mask)) canvas.qtvUnClipPath(element, mask, false);
  canvas.remove(...elements);
}

/** Whether elements lie between a picture and its mask, or a table and its words, where nobody sees them move. */
function isWithinOther(page: OpenPage, elements: readonly SceneObject[]): boolean {
  const stack = page.pageElements();
  const places = elements.map((element) => stack.indexOf(element));
  const wholes = [
    ...pairsOn(page).map(({ picture, mask }) => [mask, picture]),
    ...stack.filter(isTable).map((table) => withWords([table], stack)),
  ];
  return wholes.some((whole) => {
    if (whole.some((one) => elements.includes(one))) return false;
    const own = whole.map((one) => stack.indexOf(one));
    return places.some((place) => Math.min(...own) < place && place < Math.max(...own));
  });
}

/** The stack of elements: their order, groups, and taking elements away. */
@Injectable({ providedIn: 'root' })
export class Stacking {
  readonly #page = inject(OpenPage);
  readonly #regrouping = inject(Regrouping);

  order(move: StackOrder): void {
    const chosen = this.#page.chosen();
    const { canvas } = this.#page;
    if (!canvas || !chosen.length) return;
    this.#page.changeLayers(() => {
      const moved = withPairs(this.#page, chosen);
      if (moved.length > chosen.length) this.#page.choose(moved);
      do new OrderCommand(canvas, move).execute();
      while (isWithinOther(this.#page, moved));
      if (moved.length > chosen.length) this.#page.choose(chosen);
    });
  }

  /** Moves an element to a place in the stack, 0 at the bottom. */
  moveLayerTo(id: string, index: number): void {
    const stack = this.#page.pageElements();
    const at = Math.max(0, Math.min(index, stack.length - 1));
    const from = stack.findIndex((element) => element.id === id);
    if (from >= 0 && from !== at)
      this.#regrouping.moveLayers([id], { id: stack[at]!.id!, side: from < at ? 'above' : 'below' });
  }

  canGroup(): boolean {
    const members = this.#page.chosen();
    return members.length > 1 && !members.some(({ type }) => PATTERN_TYPES.has(type));
  }

  group(): boolean {
    if (!this.canGroup()) return false;
    this.#page.changeLayers(() => {
      const canvas = this.#page.canvas!;
      const chosen = new Set(withPairs(this.#page, this.#page.chosen()));
      const members = canvas.getObjects().filter((element) => chosen.has(element));
      const top = canvas.getObjects().indexOf(members.at(-1)!);
      canvas.discardActiveObject();
      canvas.remove(...members);
      const group = new Group(members);
      group.set({ id: mongoObjectId(), qtvElementType: 'group', qtvName: 'Group' });
      blendThrough(group as Group & SceneObject, members);
      canvas.insertAt(top - members.length + 1, group);
      this.#page.choose([group]);
    });
    return true;
  }

  canUngroup(): boolean {
    const element = this.#page.activeObject();
    return element?.type === 'group' && element.qtvElementType !== 'shape';
  }

  ungroup(): boolean {
    if (!this.canUngroup()) return false;
    this.#page.changeLayers(() => {
      const canvas = this.#page.canvas!;
      const group = this.#page.activeObject() as Group;
      const at = canvas.getObjects().indexOf(group);
      canvas.discardActiveObject();
      keepLooksOf(group, group.getObjects());
      canvas.remove(group);
      const members = group.removeAll();
      canvas.insertAt(at, ...members);
      // In their group they needed none.
      this.#page.ownIds();
      this.#page.choose(members);
    });
    return true;
  }

  deleteSelected(): void {
    const chosen = this.#page.chosen();
    if (!chosen.length) return;
    this.#page.changeLayers(() => {
      const pair = clipPair(this.#page, chosen[0]!);
      this.#page.canvas!.discardActiveObject();
      removeElements(this.#page, chosen);
      // An emptied frame is at hand for another photo, or to be deleted too.
      if (pair && isPhotoFrame(pair.mask) && this.#page.find(pair.mask.id!))
        this.#page.canvas!.setActiveObject(pair.mask);
    });
  }

  /** Takes off the element with this id, or, without one, the one at this place in the stack. */
  removeLayer(id: string, index = -1): void {
    const element = id ? this.#page.find(id) : this.#page.pageElements()[index];
    if (!element || element.locked) return;
    this.#page.changeLayers(() => {
      if (this.#page.chosen().includes(element)) this.#page.choose([]);
      removeElements(this.#page, [element]);
    });
  }
}
