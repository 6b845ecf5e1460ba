import type { SceneObject } from '@vantelle/canvas-engine';
import type { Board } from '../../../board/index.ts';
import { seenCorners } from '../../../page/elements/seen-corners.ts';

/** Where an element shows in the window. */
export function seenBox(board: Board, element: SceneObject): DOMRectReadOnly {
  const corners = seenCorners(element).map((corner) => board.toScreen(corner));
  const xs = corners.map(({ x }) => x);
  const ys = corners.map(({ y }) => y);
  const left = Math.min(...xs);
  const top = Math.min(...ys);
  return new DOMRectReadOnly(left, top, Math.max(...xs) - left, Math.max(...ys) - top);
}
