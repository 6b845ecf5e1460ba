import { isText, type SceneObject } from '@vantelle/canvas-engine';
import type { OpenPage } from '../page/open-page.ts';
import type { Board, Place } from './board.ts';

/** Whether the menu was asked for with a key: no button of the pointer was pressed then. */
export const isFromKey = ({ button }: MouseEvent): boolean => button === -1;

/** Where the menu of what is chosen opens: in its middle, or in that of the board, and always in sight. */
export function menuPlace(board: Board, page: OpenPage, stage: Element): Place {
  const { left, top, right, bottom } = stage.getBoundingClientRect();
  const element = page.activeObject();
  const middle = element
    ? board.toScreen(element.getCenterPoint())
    : { x: (left + right) / 2, y: (top + bottom) / 2 };
  return {
    x: Math.max(left, Math.min(middle.x, right)),
    y: Math.max(top, Math.min(middle.y, bottom)),
  };
}

/** The topmost locked element at this place of the page, with its place in the stack; nothing outside the page. */
export function lockedUnder(page: OpenPage, event: MouseEvent): SceneObject | undefined {
  const canvas = page.canvas!;
  const point = canvas.getScenePoint(event);
  const { qtv_canvas_width: width = Infinity, qtv_canvas_height: height = Infinity } = canvas;
  if (point.x < 0 || point.y < 0 || point.x > width || point.y > height) return undefined;
  return page
    .pageElements()
    .findLast((element) => element.locked && element.visible && element.containsPoint(point));
}

/**
 * What a right-click is about. Within the frame of what is chosen that is this, unless something else was hit; and between
 * the letters of a text, unless that lies above it.
 */
function hitBy(page: OpenPage, event: MouseEvent): SceneObject | undefined {
  const canvas = page.canvas!;
  const target = canvas.findTarget(event).target as SceneObject | undefined;
  const chosen = page.activeObject();
  if (!chosen?.containsPoint(canvas.getScenePoint(event))) return target;
  const stack = canvas.getObjects();
  const isBelow = !target || (isText(chosen) && stack.indexOf(target) < stack.indexOf(chosen));
  return isBelow ? chosen : target;
}

/**
 * A right-click on the text that is being typed is about its words: it goes on to the field behind the text, for which
 * the window has a menu. False for any other click.
 */
export function clickTypedText(page: OpenPage, event: MouseEvent): boolean {
  const field = page.typedField();
  if (!field || hitBy(page, event) !== page.activeObject()) return false;
  const { clientX, clientY } = event;
  // The press has taken the keyboard away from it.
  field.focus({ preventScroll: true });
  field.dispatchEvent(new MouseEvent('contextmenu', { clientX, clientY, bubbles: true, cancelable: true }));
  return true;
}

/** Makes the choice match what was right-clicked; answers a locked element that lies there, which can't be chosen. */
export function chooseUnderPointer(page: OpenPage, event: MouseEvent): SceneObject | null {
  const { canvas } = page;
  if (!canvas) return null;
  const stack = canvas.getObjects();
  const target = hitBy(page, event);
  const members = target === page.activeObject() ? page.chosen() : target ? [target] : [];
  const locked = lockedUnder(page, event);
  if (locked && members.every((member) => stack.indexOf(member) < stack.indexOf(locked))) {
    page.choose([]);
    return locked;
  }
  const isChosen = target && (target === page.activeObject() || page.chosen().includes(target));
  if (!isChosen) page.choose(members);
  return null;
}
