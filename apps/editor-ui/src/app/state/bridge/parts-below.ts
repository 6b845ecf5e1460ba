import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { partOf, type TemplatePart } from '@vantelle/canvas-engine/template-part';

/** How much of a line may be empty above what stands below it. */
const EMPTY = 0.3;

type Box = Textbox & SceneObject;

/** From now on the element makes room for longer texts of the same template. */
export function joinTemplate(element: SceneObject, template: string): void {
  const lines = element.type === 'textbox' && { lines: (element as Box).textLines.length };
  element.qtvStyles = { ...element.qtvStyles, part: { template, ...lines } satisfies TemplatePart };
}

const footOf = (element: SceneObject): number => {
  const { top, height } = element.getBoundingRect();
  return top + height;
};

/** Makes a rectangle longer at its foot. */
function lengthen(ground: SceneObject, by: number): void {
  const corner = ground.getPositionByOrigin('left', 'top');
  ground.set({ height: ground.height + by / ground.scaleY });
  ground.setPositionByOrigin(corner, 'left', 'top');
}

const sink = (element: SceneObject, by: number): unknown => element.set({ top: element.top + by });

/** Moves what stands below a text of a template down when its words go on in another line, and up again after that. */
export function makeRoomBelow(element: SceneObject): void {
  const part = partOf(element);
  const canvas = element.canvas as SceneCanvas | undefined;
  if (!part?.lines || !canvas || element.group || element.angle) return;
  const { lines, moved = 0 } = part;
  const text = element as Box;
  const line = text.getHeightOfLine(0) * text.scaleY;
  const { top } = text.getBoundingRect();
  const foot = top + (lines - EMPTY) * line + moved;
  const parts = canvas
    .getObjects()
    .filter((one) => one !== text && !one.locked && partOf(one)?.template === part.template);
  const below = parts.filter((one) => one.getBoundingRect().top >= foot);
  // What the text lies on reaches as far down as before.
  const grounds = parts.filter(
    (one) => one.type === 'rect' && !one.angle && one.getBoundingRect().top <= top && footOf(one) > foot,
  );
  const room = Math.max(0, pageSize(canvas).height - Math.max(...[...below, ...grounds].map(footOf)));
  const way = Math.min(Math.max(0, text.textLines.length - lines) * line - moved, room);
  if (!below.length || Math.abs(way) < 0.01) return;
  for (const one of below) sink(one, way);
  for (const one of grounds) lengthen(one, way);
  for (const one of [...below, ...grounds]) one.setCoords();
  text.qtvStyles = { ...text.qtvStyles, part: { ...part, moved: moved + way } };
}
