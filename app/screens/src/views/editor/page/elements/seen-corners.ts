import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { Point, type FabricText } from '@vantelle/canvas-engine/scene';

/** Where words begin and end across the box of their text, from its middle. */
function wordsAcross(text: FabricText): [start: number, end: number] {
  const lines = text.textLines.map((_line, index) => {
    const start = text._getLineLeftOffset(index) - text.width / 2;
    return [start, start + text.getLineWidth(index)] as const;
  });
  return [Math.min(...lines.map(([start]) => start)), Math.max(...lines.map(([, end]) => end))];
}

/** The corners of an element on the page. A text shows where its words are: its box may be as wide as the page. */
export function seenCorners(element: SceneObject): Point[] {
  const [start, end] = isText(element) ? wordsAcross(element) : [-element.width / 2, element.width / 2];
  return [start, end].flatMap((x) =>
    [-element.height / 2, element.height / 2].map((y) =>
      new Point(x, y).transform(element.calcTransformMatrix()),
    ),
  );
}
