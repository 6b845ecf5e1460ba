import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { Point, type FabricText } from '@vantelle/canvas-engine/scene';
import type { Board } from '../../../board/index.ts';

/** Where words begin and end across the box of their text, from its middle. */
function wordsAcross(text: FabricText): [start: number, end: number] {
  const lines = text.textLines.map((_line, index) => {
    const start = text._getLineLeftOffset(index) - text.width / 2;
    return [start, start + text.getLineWidth(index)] as const;
  });
  return [Math.min(...lines.map(([start]) => start)), Math.max(...lines.map(([, end]) => end))];
}

/** Where an element shows in the window. A text shows where its words are: its box may be as wide as the page. */
export function seenBox(board: Board, element: SceneObject): DOMRectReadOnly {
  const [start, end] = isText(element) ? wordsAcross(element) : [-element.width / 2, element.width / 2];
  const corners = [start, end].flatMap((x) =>
    [-element.height / 2, element.height / 2].map((y) =>
      board.toScreen(new Point(x, y).transform(element.calcTransformMatrix())),
    ),
  );
  const xs = corners.map(({ x }) => x);
  const ys = corners.map(({ y }) => y);
  const left = Math.min(...xs);
  const top = Math.min(...ys);
  return new DOMRectReadOnly(left, top, Math.max(...xs) - left, Math.max(...ys) - top);
}
