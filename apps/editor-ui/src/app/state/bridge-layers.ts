import {
  AlignToPageCommand,
  isText,
  mongoObjectId,
  OrderCommand,
  type Alignment,
  type SceneObject,
} from '@vantelle/canvas-engine';
import { Group, type FabricText, type Textbox } from '@vantelle/canvas-engine/scene';
import {
  alignShifts,
  centreShifts,
  gapShifts,
  type Axis,
  type Box,
  type Edge,
  type Shift,
} from './arrange.ts';
import type { BridgeGroup } from './bridge-groups.ts';
import type { CanvasBridge } from './canvas-bridge.ts';
import { fillOf } from './element-fill.ts';
import { layerKind } from './selection-model.ts';
import { inCase, type TextCase } from './text-case.ts';

const NUDGE_MS = 400;

/** Types of the pattern-filled classes, which can't be grouped. */
export const PATTERN_TYPES: ReadonlySet<string> = new Set(['imagePattern', 'textboxPattern']);

export type StackOrder = 'bring_to_front' | 'bring_forward' | 'bring_backward' | 'send_to_back';
export type SameBy = 'fill' | 'opacity' | 'text' | 'image' | 'shape';

/** Choosing, placing, stacking, grouping, locking and deleting. */
export interface LayerOperations {
  /** The elements that a person can choose, bottom first. */
  selectable(): SceneObject[];
  selectLayer(id: string): void;
  selectLayers(ids: readonly string[]): void;
  selectAt(index: number): void;
  selectAll(): void;
  /** 1 chooses the layer below the chosen one, −1 the one above. */
  selectNext(step: 1 | -1): void;
  selectSame(by: SameBy): number;
  clearSelection(): void;
  /** Ends typing and lets go of the choice. */
  deselect(): void;

  alignSelected(edge: Edge): void;
  distributeSelected(axis: Axis): void;
  distributeCentres(axis: Axis): void;
  alignToPage(position: Alignment): void;
  nudge(dx: number, dy: number): void;
  setSize(size: { width?: number; height?: number }, keepRatio?: boolean): void;
  rotateBy(degrees: number): void;
  flip(axis: 'x' | 'y'): void;
  order(move: StackOrder): void;
  moveLayerTo(id: string, index: number): void;

  canGroup(): boolean;
  group(): boolean;
  canUngroup(): boolean;
  ungroup(): boolean;
  deleteSelected(): void;
  removeLayer(id: string, index?: number): void;

  toggleSelectedVisible(): void;
  toggleSelectedLock(): void;
  toggleLayerLock(id: string): void;
  unlockAll(): number;
  unlockObject(element: SceneObject): void;

  setTextCase(mode: TextCase): void;
  canFitTextBox(): boolean;
  /** Brings a text box in to the width of its words; never widens it. */
  fitTextBox(): boolean;
}

declare module './canvas-bridge.ts' {
  interface CanvasBridge extends LayerOperations {}
}

const isSelection = (element: SceneObject | null): boolean => element?.type === 'activeSelection';
const isLocked = (element: SceneObject): boolean => element.locked === true;
const boxOf = (element: SceneObject): Box => element.getBoundingRect();

function choosing(
  bridge: CanvasBridge,
): Pick<
  LayerOperations,
  | 'selectable'
  | 'selectLayer'
  | 'selectLayers'
  | 'selectAt'
  | 'selectAll'
  | 'selectNext'
  | 'selectSame'
  | 'clearSelection'
  | 'deselect'
> {
  const choose = (elements: readonly SceneObject[]): void => {
    bridge.chooseElements(elements);
    bridge.refreshLayers();
  };
  const selectable = (): SceneObject[] =>
    bridge.pageElements().filter((element) => element.visible && !isLocked(element));
  const selectLayers = (ids: readonly string[]): void => {
    const wanted = new Set(ids);
    const named = bridge.pageElements().filter(({ id }) => id && wanted.has(id));
    choose(named.length > 1 ? named.filter((element) => !isLocked(element)) : named);
  };
  /** What makes an element the same as the chosen one; null when there is nothing to look for. */
  const sameness = (by: SameBy): ((element: SceneObject) => boolean) | null => {
    const source = bridge.eachTarget()[0];
    const colour = fillOf(source);
    const percent = ({ opacity }: SceneObject): number => Math.round(opacity * 100);
    if (by === 'fill') return colour ? (element) => fillOf(element) === colour : null;
    if (by === 'opacity') return source ? (element) => percent(element) === percent(source) : null;
    return (element) => layerKind(element.type, element.qtvElementType ?? '') === by;
  };
  return {
    selectable,
    selectLayers,
    selectLayer: (id) => {
      const element = bridge.find(id);
      if (element) choose([element]);
    },
    selectAt: (index) => {
      const element = bridge.pageElements()[index];
      if (element) choose([element]);
    },
    selectAll: () => {
      const all = selectable();
      if (all.length) choose(all);
    },
    selectNext: (step) => {
      const topFirst = selectable().toReversed();
      if (!topFirst.length) return;
      const at = topFirst.indexOf(bridge.activeObject()!);
      const next = at < 0 ? (step > 0 ? 0 : -1) : (at + step) % topFirst.length;
      choose([topFirst.at(next)!]);
    },
    selectSame: (by) => {
      const same = sameness(by);
      const found = same ? selectable().filter((element) => element.id && same(element)) : [];
      if (found.length) selectLayers(found.map(({ id }) => id!));
      return found.length;
    },
    clearSelection: () => choose([]),
    deselect: () => {
      if (bridge.isEditingText()) (bridge.activeObject() as Textbox).exitEditing();
      choose([]);
    },
  };
}

function arranging(
  bridge: CanvasBridge,
): Pick<
  LayerOperations,
  | 'alignSelected'
  | 'distributeSelected'
  | 'distributeCentres'
  | 'alignToPage'
  | 'nudge'
  | 'setSize'
  | 'rotateBy'
  | 'flip'
> {
  /** Lets the members of a selection stand on the page by themselves while they are moved. */
  const rearrange = (shifts: (boxes: Box[]) => Shift[]): void => {
    if (!isSelection(bridge.activeObject())) return;
    const members = bridge.eachTarget();
    bridge.canvas!.discardActiveObject();
    for (const member of members) {
      member.setCoords();
      member.imagePatternBeforeUpdateMinions();
    }
    shifts(members.map(boxOf)).forEach(({ x, y }, index) => {
      const member = members[index]!;
      member.set({ left: member.left + x, top: member.top + y });
      member.setCoords();
      member.qtvUpdateClipPath();
      member.imagePatternUpdateMinions();
    });
    bridge.chooseElements(members);
    bridge.afterStyleMany(members);
  };
  const styled = (change: (element: SceneObject) => void): void => {
    const element = bridge.activeObject();
    if (!element) return;
    change(element);
    bridge.afterStyle(element);
  };
  return {
    alignSelected: (edge) => rearrange((boxes) => alignShifts(boxes, edge)),
    distributeSelected: (axis) => rearrange((boxes) => gapShifts(boxes, axis)),
    distributeCentres: (axis) => rearrange((boxes) => centreShifts(boxes, axis)),
    alignToPage: (position) => {
      const element = bridge.activeObject();
      if (!element || !bridge.canvas) return;
      new AlignToPageCommand(bridge.canvas, position).execute();
      bridge.afterStyleMany(bridge.eachTarget());
    },
    nudge: (dx, dy) => {
      const element = bridge.activeObject();
      if (!element || element.lockMovementX || isLocked(element)) return;
      element.imagePatternBeforeUpdateMinions();
      element.set({ left: element.left + dx, top: element.top + dy });
      element.setCoords();
      element.imagePatternUpdateMinions();
      bridge.afterStyleMany(bridge.eachTarget(), false);
      bridge.commitLater(NUDGE_MS);
    },
    setSize: ({ width = 0, height = 0 }, keepRatio = false) =>
      styled((element) => {
        if (element.type === 'textbox' && width > 0) {
          element.set({ width: width / (element.scaleX || 1) });
          (element as Textbox).initDimensions();
          return;
        }
        const { scaleX, scaleY } = element;
        if (width > 0 && element.width) {
          const sx = width / element.width;
          element.set({ scaleX: sx, ...(keepRatio && { scaleY: (sx * (scaleY || 1)) / (scaleX || 1) }) });
        }
        if (height > 0 && element.height) {
          const sy = height / element.height;
          element.set({ scaleY: sy, ...(keepRatio && { scaleX: (sy * (scaleX || 1)) / (scaleY || 1) }) });
        }
      }),
    rotateBy: (degrees) => styled((element) => element.rotate(element.angle + degrees)),
    flip: (axis) =>
      styled((element) => element.set(axis === 'x' ? { flipX: !element.flipX } : { flipY: !element.flipY })),
  };
}

/** Takes elements off the page. A mask lets its picture go first, so that none stays cut by a shape that is gone. */
function removeElements(bridge: CanvasBridge, elements: readonly SceneObject[]): void {
  const canvas = bridge.canvas!;
  for (const element of elements) {
    const clipped = element.id ? canvas.getClipPathOfItem(element.id) : null;
    if (clipped) canvas.qtvUnClipPath(clipped, element, false);
    const { clipPath } = element;
    const mask = clipPath && bridge.find((clipPath as SceneObject).id ?? '');
    if (mask) canvas.qtvUnClipPath(element, mask, false);
    canvas.remove(element);
  }
}

function structure(
  bridge: CanvasBridge,
): Pick<
  LayerOperations,
  'order' | 'moveLayerTo' | 'canGroup' | 'group' | 'canUngroup' | 'ungroup' | 'deleteSelected' | 'removeLayer'
> {
  const canGroup = (): boolean =>
    isSelection(bridge.activeObject()) && !bridge.eachTarget().some(({ type }) => PATTERN_TYPES.has(type));
  const canUngroup = (): boolean => {
    const element = bridge.activeObject();
    return element?.type === 'group' && element.qtvElementType !== 'shape';
  };
  const removed = (): void => {
    bridge.selection.set(bridge.read(bridge.activeObject()));
    bridge.afterLayerChange();
  };
  return {
    canGroup,
    canUngroup,
    order: (move) => {
      if (!bridge.activeObject() || !bridge.canvas) return;
      new OrderCommand(bridge.canvas, move).execute();
      bridge.afterLayerChange();
    },
    moveLayerTo: (id, index) => {
      const element = bridge.find(id);
      const elements = bridge.pageElements();
      const at = Math.min(elements.length - 1, Math.max(0, index));
      const there = elements[at];
      if (!element || !there || there === element) return;
      bridge.canvas!.moveObjectTo(element, bridge.canvas!.getObjects().indexOf(there));
      bridge.canvas!.afterOrder();
      bridge.afterLayerChange();
    },
    group: () => {
      if (!canGroup()) return false;
      const canvas = bridge.canvas!;
      const stack = canvas.getObjects();
      const members = bridge.eachTarget().toSorted((a, b) => stack.indexOf(a) - stack.indexOf(b));
      const top = stack.indexOf(members.at(-1)!);
      canvas.discardActiveObject();
      canvas.remove(...members);
      const group = new Group(members);
      group.set({ id: mongoObjectId(), qtvElementType: 'group', qtvName: 'Group' });
      canvas.insertAt(top - members.length + 1, group);
      bridge.chooseElements([group]);
      bridge.afterLayerChange();
      return true;
    },
    ungroup: () => {
      if (!canUngroup()) return false;
      const canvas = bridge.canvas!;
      const group = bridge.activeObject() as Group;
      const at = canvas.getObjects().indexOf(group);
      canvas.discardActiveObject();
      canvas.remove(group);
      const members = group.removeAll();
      canvas.insertAt(at, ...members);
      bridge.chooseElements(members);
      bridge.afterLayerChange();
      return true;
    },
    deleteSelected: () => {
      const chosen = bridge.eachTarget();
      if (!chosen.length) return;
      bridge.canvas!.discardActiveObject();
      removeElements(bridge, chosen);
      removed();
    },
    removeLayer: (id, index = -1) => {
      const element = id ? bridge.find(id) : bridge.pageElements()[index];
      if (!element || isLocked(element)) return;
      if (bridge.eachTarget().includes(element)) bridge.canvas!.discardActiveObject();
      removeElements(bridge, [element]);
      removed();
    },
  };
}

function locksAndSight(
  bridge: CanvasBridge,
): Pick<
  LayerOperations,
  'toggleSelectedVisible' | 'toggleSelectedLock' | 'toggleLayerLock' | 'unlockAll' | 'unlockObject'
> {
  const changed = (): void => {
    bridge.readChoice();
    bridge.afterLayerChange();
  };
  return {
    toggleSelectedVisible: () => {
      const chosen = bridge.eachTarget();
      if (!chosen.length) return;
      const show = chosen.every(({ visible }) => !visible);
      bridge.canvas!.discardActiveObject();
      for (const element of chosen) element[show ? 'show' : 'hide']();
      changed();
    },
    toggleSelectedLock: () => {
      const chosen = bridge.eachTarget();
      if (!chosen.length) return;
      const unlock = chosen.every(isLocked);
      if (!unlock) bridge.canvas!.discardActiveObject();
      for (const element of chosen) element[unlock ? 'unlock' : 'lock']();
      changed();
    },
    toggleLayerLock: (id) => {
      const element = bridge.find(id);
      if (!element) return;
      if (isLocked(element)) element.unlock();
      else {
        const others = bridge.eachTarget().filter((chosen) => chosen !== element);
        if (bridge.eachTarget().includes(element)) bridge.chooseElements(others);
        element.lock();
      }
      changed();
    },
    unlockAll: () => {
      const locked = bridge.pageElements().filter(isLocked);
      for (const element of locked) element.unlock();
      if (locked.length) changed();
      return locked.length;
    },
    unlockObject: (element) => {
      element.unlock();
      changed();
    },
  };
}

function texts(bridge: CanvasBridge): Pick<LayerOperations, 'setTextCase' | 'canFitTextBox' | 'fitTextBox'> {
  /** The width that the chosen text box needs, or null when it can't be brought in. */
  const fittedWidth = (): number | null => {
    const box = bridge.activeObject() as Textbox | null;
    if (box?.type !== 'textbox' || box.isEditing || isLocked(box)) return null;
    const longest = Math.max(...box.textLines.map((_line, index) => box.getLineWidth(index)));
    const wanted = Math.ceil(longest) + 1;
    return longest > 0 && wanted < box.width ? wanted : null;
  };
  return {
    setTextCase: (mode) => {
      const changed = bridge.eachTarget().filter((element) => {
        if (!isText(element)) return false;
        const text = element as FabricText;
        const next = inCase(text.text, mode);
        if (next === text.text) return false;
        text.set({ text: next });
        text.initDimensions();
        return true;
      });
      if (!changed.length) return;
      bridge.afterStyleMany(changed);
      bridge.refreshLayers();
    },
    canFitTextBox: () => fittedWidth() !== null,
    fitTextBox: () => {
      const width = fittedWidth();
      if (width === null) return false;
      const box = bridge.activeObject() as Textbox;
      const side = box.textAlign === 'right' || box.textAlign === 'left' ? box.textAlign : 'center';
      const still = box.translateToOriginPoint(box.getRelativeCenterPoint(), side, 'center');
      box.set({ width });
      box.initDimensions();
      box.setPositionByOrigin(still, side, 'center');
      bridge.afterStyle(box);
      return true;
    },
  };
}

export const layers: BridgeGroup = {
  install: (bridge) =>
    Object.assign(
      bridge,
      choosing(bridge),
      arranging(bridge),
      structure(bridge),
      locksAndSight(bridge),
      texts(bridge),
    ),
  merge: (_bridge, model, members) => {
    const colours = new Set(members.map(fillOf));
    const opacities = new Set(members.map(({ opacity }) => opacity));
    const fonts = members.filter(isText) as FabricText[];
    const sizes = new Set(fonts.map(({ fontSize }) => Math.round(fontSize)));
    const [colour] = colours;
    model.count = members.length;
    model.fill = colours.size === 1 ? (colour ?? null) : null;
    model.fillKind = colours.size === 1 && !colour ? 'none' : 'color';
    model.opacity = members[0]!.opacity;
    model.fontSize = fonts.length ? Math.round(fonts[0]!.fontSize) : null;
    model.textCount = fonts.length;
    model.mixed = [
      ...(colours.size > 1 ? ['fill'] : []),
      ...(opacities.size > 1 ? ['opacity'] : []),
      ...(sizes.size > 1 ? ['fontSize'] : []),
    ];
  },
};
