import type { SceneObject } from '@vantelle/canvas-engine';
import type { Restore } from './own-writers.ts';
import type { End, EdgeObject, Side } from './page-ends.ts';
import { surfaceOf } from './picture-files.ts';
import { withoutWords } from './wordless.ts';

type Context = CanvasRenderingContext2D;
type Draw = (context: Context) => void;

/** The part of its last pixel that something may leave clear where it ends. */
const SOFT = 0.9;

/** Where the last pixels end that something surely fills. */
function lineAt({ side: { isAcross, isFirst }, at }: End, context: Context): number {
  const { a, d, e, f } = context.getTransform();
  const { width, height } = context.canvas;
  const place = isAcross ? at * a + e : at * d + f;
  const line = isFirst ? Math.ceil(place + SOFT) : Math.floor(place - SOFT);
  return Math.min(isAcross ? width : height, Math.max(0, line));
}

/** Draws only what lies on one side of a line. */
function drawBeside(line: number, { isAcross, isFirst }: Side, context: Context, draw: Draw): void {
  const { width, height } = context.canvas;
  const [from, to] = isFirst ? [0, line] : [line, isAcross ? width : height];
  if (from === to) return;
  const place = context.getTransform();
  context.save();
  context.resetTransform();
  context.beginPath();
  if (isAcross) context.rect(from, 0, to - from, height);
  else context.rect(0, from, width, to - from);
  context.clip();
  context.setTransform(place);
  draw(context);
  context.restore();
}

/** Turns a drawing over about a line. It goes there as a bitmap: shadows fall the same way however a surface is turned. */
const turnedOver =
  (line: number, { isAcross, isFirst }: Side, draw: Draw): Draw =>
  (context) => {
    const { a, d, e, f } = context.getTransform();
    const { width, height } = context.canvas;
    const start = isFirst ? line : line - (isAcross ? width : height);
    const [left, top] = isAcross ? [start, 0] : [0, start];
    const image = surfaceOf(width, height);
    image.setTransform(a, 0, 0, d, e - left, f - top);
    draw(image);
    if (isAcross) context.setTransform(-1, 0, 0, 1, 2 * line - start, 0);
    else context.setTransform(1, 0, 0, -1, 0, 2 * line - start);
    context.drawImage(image.canvas, 0, 0);
  };

/** Lets an object be drawn as itself up to where it ends, and from there on as its mirror image without its words. */
export function goOn({ object, ends, matrix }: EdgeObject): Restore {
  const render = object.render.bind(object);
  const own: Draw = (context) => {
    context.save();
    context.transform(...matrix);
    render(context);
    context.restore();
  };
  const upTo =
    (end: End, drawn: Draw, mirrored: Draw): Draw =>
    (context) => {
      const line = lineAt(end, context);
      drawBeside(line, { ...end.side, isFirst: !end.side.isFirst }, context, drawn);
      drawBeside(line, end.side, context, () => {
        context.globalCompositeOperation = object.globalCompositeOperation;
        turnedOver(line, end.side, mirrored)(context);
      });
    };
  let drawn = own;
  let mirrored: Draw = (context) => withoutWords(object, () => own(context));
  for (const end of ends) [drawn, mirrored] = [upTo(end, drawn, mirrored), upTo(end, mirrored, mirrored)];
  object.render = drawn;
  return () => {
    delete (object as Partial<SceneObject>).render;
  };
}
