import { inject, Injectable } from '@angular/core';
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
} from './alignment.ts';
import { OpenPage } from '../open-page.ts';
import { isTable, withWords } from '../elements/table-cells.ts';
import { turnInMask } from '../groups/masks.ts';
import { framedAmong } from '../groups/paired-pictures.ts';
import { holdWidth, noteMove } from '../letters/fitted-texts.ts';
import { withTiles } from '../elements/with-tiles.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** A run of nudges with shorter pauses is one step. */
const NUDGE_MS = 400;

function moveBy(element: SceneObject, { x, y }: Shift): void {
  withTiles(element, () => element.set({ left: element.left + x, top: element.top + y }));
  noteMove(element);
}

/** Changes the shape of what is chosen, as one step. */
function reshape(page: OpenPage, change: (element: SceneObject) => void, how?: Ending): void {
  page.change(page.activeObject(), how, (chosen) => withTiles(chosen, () => change(chosen)));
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
    holdWidth(element);
    return;
  }
  const sx = width > 0 && element.width ? width / element.width : null;
  const sy = height > 0 && element.height ? height / element.height : null;
  // With the ratio kept, the height decides where both are given.
  if (sy !== null) element.set({ scaleY: sy, scaleX: keepRatio ? (sy * scaleX) / scaleY : (sx ?? scaleX) });
  else if (sx !== null) element.set({ scaleX: sx, scaleY: keepRatio ? (sx * scaleY) / scaleX : scaleY });
  if (keepRatio) thickenMembers(element, Math.abs(element.scaleX / scaleX));
}

/** Where the chosen elements stand, how large they are, and how they are turned. */
@Injectable({ providedIn: 'root' })
export class Placing {
  readonly #page = inject(OpenPage);

  /** Lines the chosen elements up with each other. */
  alignSelected(edge: Edge): void {
    this.rearrange((boxes) => alignShifts(boxes, edge));
  }

  /** Equal gaps between the chosen elements. */
  distributeSelected(axis: Axis): void {
    this.rearrange((boxes) => gapShifts(boxes, axis));
  }

  /** Equal steps between their centres. */
  distributeCentres(axis: Axis): void {
    this.rearrange((boxes) => centreShifts(boxes, axis));
  }

  /** Moves each of the chosen elements by what `shifts` answers for their boxes. */
  rearrange(shifts: (boxes: Box[]) => Shift[]): void {
    const chosen = this.#page.chosen();
    const tables = chosen.filter(isTable);
    // Words keep to the cells of their table.
    const words = withWords(tables, this.#page.pageElements()).slice(tables.length);
    const framed = framedAmong(this.#page, chosen);
    const followers = new Set([...words, ...framed.values()]);
    const members = chosen.filter((element) => !followers.has(element));
    if (members.length < 2) return;
    // By itself each member stands on the page by its own coordinates.
    this.#page.canvas!.discardActiveObject();
    const boxes = members.map((member) => member.getBoundingRect());
    shifts(boxes).forEach((shift, index) => {
      const member = members[index]!;
      for (const one of [member, framed.get(member)]) if (one) moveBy(one, shift);
    });
    this.#page.choose(chosen);
    this.#page.changed(members);
  }

  alignToPage(position: Alignment): void {
    const { canvas } = this.#page;
    if (!canvas) return;
    this.#page.change(this.#page.activeObject(), (element) => {
      new AlignToPageCommand(canvas, position).execute();
      noteMove(element);
    });
  }

  nudge(dx: number, dy: number): void {
    const element = this.#page.activeObject();
    if (!element || element.lockMovementX || element.locked) return;
    this.#page.change(element, { live: true }, () => moveBy(element, { x: dx, y: dy }));
    this.#page.commitLater(NUDGE_MS);
  }

  /** Puts back what is being dragged, sized or turned; false when nothing is. */
  cancelDrag(): boolean {
    if (!this.#page.canvas?._currentTransform) return false;
    const before = this.#page.historyMark();
    this.#page.settle();
    if (this.#page.historyMark() > before) void this.#page.undo();
    return true;
  }

  /** The drawn size, in page pixels; a text box takes another width for its lines. */
  setSize(size: { width?: number; height?: number }, keepRatio = false, how?: Ending): void {
    reshape(this.#page, (element) => resize(element, size, keepRatio), how);
  }

  /** A quarter turn of a framed photo turns it in its frame. */
  rotateBy(degrees: number): void {
    reshape(this.#page, (element) => {
      const isQuarter = degrees % 90 === 0;
      if (!isQuarter || !turnInMask(this.#page, element, degrees / 90))
        element.rotate(element.angle + degrees);
    });
  }

  flip(axis: 'x' | 'y'): void {
    const key = axis === 'x' ? 'flipX' : 'flipY';
    reshape(this.#page, (element) => element.set({ [key]: !element[key] }));
  }
}
