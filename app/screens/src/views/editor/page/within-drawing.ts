import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { Group, type Textbox } from '@vantelle/canvas-engine/scene';
import { partOf } from '@vantelle/canvas-engine/template-part';
import { sideOf } from './text-style.ts';

type Box = ReturnType<SceneObject['getBoundingRect']>;

const holds = (one: Box, other: Box): boolean =>
  one.left <= other.left &&
  one.top <= other.top &&
  one.left + one.width >= other.left + other.width &&
  one.top + one.height >= other.top + other.height;

const meet = (one: Box, other: Box): boolean =>
  one.left < other.left + other.width &&
  other.left < one.left + one.width &&
  one.top < other.top + other.height &&
  other.top < one.top + one.height;

/** Where a text stood in its template: a long word may have made its box wider than the drawing. */
function placeOf(text: Textbox & SceneObject, height: number): Box {
  const { left, top, width } = text.getBoundingRect();
  const growing = text.qtvStyles?.growing as { least: number } | undefined;
  const least = Math.min(width, (growing?.least ?? width) * text.scaleX);
  const side = { left: 0, center: 0.5, right: 1 }[sideOf(text)];
  return { left: left + (width - least) * side, top, width: least, height };
}

/** Rectangles become longer with the words on them; a bubble, a seal or a ring would be another one. */
const isRound = ({ type, qtvElementType }: SceneObject): boolean =>
  type !== 'rect' && qtvElementType === 'shape';

/**
 * Whether a text stands within a drawing of its template, a wreath or a seal say, that leaves no room for another line: it or what
 * stands below it would lie on the leaves. `larger`: how much larger its letters are when they have room.
 */
export function isHemmedIn(text: Textbox & SceneObject, larger = 1): boolean {
  const part = partOf(text);
  const canvas = text.canvas as SceneCanvas | undefined;
  if (!part?.lines || !canvas || text.group) return false;
  const parts = canvas.getObjects().filter((one) => partOf(one)?.template === part.template);
  const line = text.getHeightOfLine(0) * text.scaleY * larger;
  const own = placeOf(text, part.lines * line);
  const around = parts.filter((one) => one !== text && holds(one.getBoundingRect(), own));
  if (around.some(isRound)) return true;
  const drawings = around.filter((one) => one instanceof Group);
  if (drawings.length === 0) return false;
  const below = parts
    .filter((one) => one.qtvElementType === 'text' && one.top > text.top)
    .map((one) => one.getBoundingRect());
  const places = [own, ...below].map((place) => ({ ...place, height: place.height + line }));
  const shapes = drawings.flatMap((drawing) => (drawing as Group).getObjects());
  return shapes.some((shape) => places.some((place) => meet(shape.getBoundingRect(), place)));
}
