import { AlignToPageCommand, type Alignment, type SceneObject } from '@vantelle/canvas-engine';
import { thickenMembers } from '@vantelle/canvas-engine/commands/copies';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import {
  alignShifts,
  centreShifts,
  gapShifts,
  type Axis,
  type Box,
  type Edge,
  type Shift,
} from '../arrange.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { isTable, withWords } from '../table-cells.ts';
import { turnInMask } from './masks.ts';
import { framedAmong } from './pairs.ts';

/** A run of nudges with shorter pauses is one step. */
const NUDGE_MS = 400;

/** Where the chosen elements stand, how large they are, and how they are turned. */
export interface Placing {
  /** Lines the chosen elements up with each other. */
  alignSelected(edge: Edge): void;
  /** Equal gaps between the chosen elements. */
  distributeSelected(axis: Axis): void;
  /** Equal steps between their centres. */
  distributeCentres(axis: Axis): void;
  /** Moves each of the chosen elements by what `shifts` answers for their boxes. */
  rearrange(shifts: (boxes: Box[]) => Shift[]): void;
  alignToPage(position: Alignment): void;
  nudge(dx: number, dy: number): void;
  /** Puts back what is being dragged, sized or turned; false when nothing is. */
  cancelDrag(): boolean;
  /** The drawn size, in page pixels; a text box takes another width for its lines. */
  setSize(size: { width?: number; height?: number }, keepRatio?: boolean): void;
  /** A quarter turn of a framed photo turns it in its frame. */
  rotateBy(degrees: number): void;
  flip(axis: 'x' | 'y'): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Placing {}
}

/** Tiles that an element repeats itself with go where it goes. */
export function withTiles(element: SceneObject, change: () => void): void {
  element.imagePatternBeforeUpdateMinions();
  change();
  element.setCoords();
  element.imagePatternUpdateMinions();
}

const moveBy = (element: SceneObject, { x, y }: Shift): void =>
  withTiles(element, () => element.set({ left: element.left + x, top: element.top + y }));

/** Changes the shape of what is chosen, as one step. */
function reshape(bridge: CanvasBridge, change: (element: SceneObject) => void): void {
  const element = bridge.activeObject();
  if (!element) return;
  withTiles(element, () => change(element));
  bridge.afterStyleMany(bridge.eachTarget());
}

function resize(
  element: SceneObject,
  { width = 0, height = 0 }: { width?: number; height?: number },
  keepRatio: boolean,
): void {
  const scaleX = element.scaleX || 1;
  const scaleY = element.scaleY || 1;
  if (element.type === 'textbox' && width > 0) {
    element.set({ width: width / scaleX });
    (element as Textbox).initDimensions();
    return;
  }
  const sx = width > 0 && element.width ? width / element.width : null;
  const sy = height > 0 && element.height ? height / element.height : null;
  // With the ratio kept, the height decides where both are given.
  if (sy !== null) element.set({ scaleY: sy, scaleX: keepRatio ? (sy * scaleX) / scaleY : (sx ?? scaleX) });
  else if (sx !== null) element.set({ scaleX: sx, scaleY: keepRatio ? (sx * scaleY) / scaleX : scaleY });
  if (keepRatio) thickenMembers(element, Math.abs(element.scaleX / scaleX));
}

const operations: Placing & ThisType<CanvasBridge> = {
  alignSelected(edge) {
    this.rearrange((boxes) => alignShifts(boxes, edge));
  },
  distributeSelected(axis) {
    this.rearrange((boxes) => gapShifts(boxes, axis));
  },
  distributeCentres(axis) {
    this.rearrange((boxes) => centreShifts(boxes, axis));
  },
  rearrange(shifts) {
    const chosen = this.eachTarget();
    const tables = chosen.filter(isTable);
    // Words keep to the cells of their table.
    const words = withWords(tables, this.pageElements()).slice(tables.length);
    const framed = framedAmong(this, chosen);
    const followers = new Set([...words, ...framed.values()]);
    const members = chosen.filter((element) => !followers.has(element));
    if (members.length < 2) return;
    // By itself each member stands on the page by its own coordinates.
    this.canvas!.discardActiveObject();
    const boxes = members.map((member) => member.getBoundingRect());
    shifts(boxes).forEach((shift, index) => {
      const member = members[index]!;
      for (const one of [member, framed.get(member)]) if (one) moveBy(one, shift);
    });
    this.chooseElements(chosen);
    this.afterStyleMany(members);
  },
  alignToPage(position) {
    if (!this.canvas || !this.activeObject()) return;
    new AlignToPageCommand(this.canvas, position).execute();
    this.afterStyleMany(this.eachTarget());
  },
  nudge(dx, dy) {
    const element = this.activeObject();
    if (!element || element.lockMovementX || element.locked) return;
    moveBy(element, { x: dx, y: dy });
    this.afterStyleMany(this.eachTarget(), false);
    this.commitLater(NUDGE_MS);
  },
  cancelDrag() {
    if (!this.canvas?._currentTransform) return false;
    const before = this.historyMark();
    this.settle();
    if (this.historyMark() > before) void this.undo();
    return true;
  },
  setSize(size, keepRatio = false) {
    reshape(this, (element) => resize(element, size, keepRatio));
  },
  rotateBy(degrees) {
    reshape(this, (element) => {
      const isQuarter = degrees % 90 === 0;
      if (!isQuarter || !turnInMask(this, element, degrees / 90)) element.rotate(element.angle + degrees);
    });
  },
  flip(axis) {
    const key = axis === 'x' ? 'flipX' : 'flipY';
    reshape(this, (element) => element.set({ [key]: !element[key] }));
  },
};

export const placing: BridgeGroup = { install: (bridge) => Object.assign(bridge, operations) };
