import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { partOf, type TemplatePart } from '@vantelle/canvas-engine/template-part';
import { fullSize } from './growing-texts.ts';
import { isHemmedIn } from './within-drawing.ts';

/** How much of a line may be empty above what stands below it. */
const EMPTY = 0.4;
/** What reaches so near to the page's edge belongs there: a share of the page's height. */
const AT_EDGE = 0.035;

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

interface Below {
  /** They move with a text's last line. */
  moving: SceneObject[];
  /** What the text lies on: it reaches as far down below them as before. */
  grounds: SceneObject[];
  /** How far down they may go. */
  room: number;
}

/** What lies below a place of the page. A card's ground and frame, and a drawing on its lower edge, stay as they are. */
function partsBelow(parts: readonly SceneObject[], page: number, top: number, foot: number): Below {
  const ceiling = AT_EDGE * page;
  const floor = (1 - AT_EDGE) * page;
  const topOf = (one: SceneObject): number => one.getBoundingRect().top;
  const lower = parts.filter((one) => topOf(one) >= foot);
  const standing = lower.filter((one) => one.qtvElementType !== 'text' && footOf(one) > floor);
  const moving = lower.filter((one) => !standing.includes(one));
  const grounds = parts.filter(
    (one) => one.type === 'rect' && !one.angle && topOf(one) <= top && footOf(one) > foot,
  );
  const growing = grounds.filter((one) => topOf(one) > ceiling || footOf(one) < floor);
  const end = Math.min(floor, ...standing.map(topOf));
  return {
    moving,
    grounds: growing,
    room: Math.max(0, end - Math.max(...[...moving, ...growing].map(footOf))),
  };
}

/** Moves what stands below a text of a template down when its words go on in another line, and up again after that. */
export function makeRoomBelow(element: SceneObject): void {
  const part = partOf(element);
  const canvas = element.canvas as SceneCanvas | undefined;
  if (!part?.lines || !canvas || element.group || element.angle) return;
  const { lines, moved = 0 } = part;
  const text = element as Box;
  const line = text.getHeightOfLine(0) * text.scaleY;
  // Letters that are smaller for a while stand in the middle of their line: what lies below is the same as before.
  const fullLine = line * fullSize(text);
  const top = text.getBoundingRect().top - (fullLine - line) / 2 / text.lineHeight;
  const foot = top + (lines - EMPTY) * fullLine + moved;
  const parts = canvas
    .getObjects()
    .filter((one) => one !== text && !one.locked && partOf(one)?.template === part.template);
  const { moving, grounds, room } = partsBelow(parts, pageSize(canvas).height, top, foot);
  // Within a drawing, more lines of smaller letters take no more room.
  const taken = isHemmedIn(text, fullSize(text)) ? lines * fullLine : lines * line;
  const way = Math.min(Math.max(0, text.textLines.length * line - taken) - moved, room);
  if (!moving.length && !grounds.length) return;
  if (Math.abs(way) < 0.01) return;
  for (const one of moving) sink(one, way);
  for (const one of grounds) lengthen(one, way);
  for (const one of [...moving, ...grounds]) one.setCoords();
  text.qtvStyles = { ...text.qtvStyles, part: { ...part, moved: moved + way } };
}
