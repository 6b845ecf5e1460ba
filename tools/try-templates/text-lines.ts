import type { CurvedText, SceneObject } from '@vantelle/canvas-engine';
import { Point, type Textbox } from '@vantelle/canvas-engine/scene';

/** The corners of a line of words, or of one letter, on the page. */
export type Quad = readonly Point[];

/** How much of a letter's box lies above and below what is drawn of it. */
const EMPTY = 0.22;

const SHIFT = { left: 0, center: 0.5, right: 1 };

function linesOfBox(text: Textbox): Quad[] {
  const pen = new OffscreenCanvas(1, 1).getContext('2d')!;
  pen.font = text._getFontDeclaration();
  const capital = pen.measureText('H').actualBoundingBoxAscent;
  const side = text.textAlign.endsWith('center')
    ? 'center'
    : text.textAlign.endsWith('right')
      ? 'right'
      : 'left';
  let top = -text.height / 2;
  return text.textLines.flatMap((line, at) => {
    const height = text.getHeightOfLine(at);
    const foot = top + (height / text.lineHeight) * (1 - text._fontSizeFraction);
    top += height;
    const width = text.getLineWidth(at);
    const left = (text.width - width) * SHIFT[side] - text.width / 2;
    const { actualBoundingBoxAscent: up, actualBoundingBoxDescent: down } = pen.measureText(line);
    const head = foot - Math.min(up, capital);
    // Quotation marks end high above their line.
    const end = foot + Math.min(0, down);
    const corners = [
      new Point(left, head),
      new Point(left + width, head),
      new Point(left + width, end),
      new Point(left, end),
    ];
    return line.trim() ? [corners] : [];
  });
}

const lettersOf = (text: CurvedText): Quad[] =>
  text.letters
    .filter((letter) => letter.text.trim())
    .map((letter) => {
      const [a, b, c, d] = letter.corners() as [Point, Point, Point, Point];
      return [a.lerp(d, EMPTY), b.lerp(c, EMPTY), b.lerp(c, 1 - EMPTY), a.lerp(d, 1 - EMPTY)];
    });

/** What is drawn of a text: its lines, or its letters where it stands on a curve. */
export function quadsOf(text: SceneObject): Quad[] {
  const toPage = text.calcTransformMatrix();
  const quads =
    text.type === 'curvedText' ? lettersOf(text as CurvedText) : linesOfBox(text as Textbox & SceneObject);
  return quads.map((quad) => quad.map((corner) => corner.transform(toPage)));
}
