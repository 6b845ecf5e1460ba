import type { LineEnd, LineParts, LineStyle } from '@vantelle/artwork';
import { setPathData, type SceneObject } from '@vantelle/canvas-engine';
import { type Path, util } from '@vantelle/canvas-engine/scene';
import { isRecord } from '@vantelle/design-format';
import { groupMembers } from '../paint/element-fill.ts';
import { isLineBody, lineArtPath, stretched } from './line-art.ts';
import { isLineEnd } from './line-ends.ts';

/** How a piece of line art is stored in its looks: its parts, and the size that it was last drawn at. */
export interface LineArtRecord extends LineParts {
  w: number;
  h: number;
}

/** Nothing on a page is longer; a stranger's design may say so. */
const LONGEST = 100_000;

const isSize = (size: unknown, least: number): size is number =>
  typeof size === 'number' && size >= least && size <= LONGEST;

const endOf = (end: unknown): LineEnd => (isLineEnd(end) ? end : 'none');

/** What a piece of line art is made of; null for any other element. */
export function lineArtOf({ type, qtvStyles }: SceneObject): LineArtRecord | null {
  const record = qtvStyles?.lineArt;
  if (type !== 'path' || !isRecord(record)) return null;
  const { body, start, end, w, h } = record;
  if (!isLineBody(body) || !isSize(w, 1) || !isSize(h, 0)) return null;
  return { body, start: endOf(start), end: endOf(end), w, h };
}

export function styleOf({ strokeDashArray }: SceneObject): LineStyle {
  if (!strokeDashArray?.length) return 'solid';
  return strokeDashArray[0]! < 1 ? 'dotted' : 'dashed';
}

/** How much larger an element's group shows it. */
function groupScale({ group }: SceneObject): { x: number; y: number } {
  if (!group) return { x: 1, y: 1 };
  const { scaleX, scaleY } = util.qrDecompose(group.calcTransformMatrix());
  return { x: Math.abs(scaleX) || 1, y: Math.abs(scaleY) || 1 };
}

/** A line without height is only pulled longer or turned; other handles would lie on top of those. */
export function fitHandles(element: SceneObject, isFlat: boolean): void {
  const others = ['tl', 'tr', 'bl', 'br', 'mt', 'mb'].map((handle) => [handle, !isFlat]);
  element.setControlsVisibility(Object.fromEntries(others));
}

/** Draws a piece of line art anew in its present size, so that neither its line nor its ends are stretched. */
export function redrawLineArt(element: SceneObject, patch: Partial<LineParts> = {}): void {
  const kept = lineArtOf(element);
  if (!kept) return;
  const { body, start, end } = { ...kept, ...patch };
  const shown = groupScale(element);
  const { width, height } = stretched(
    { body: kept.body, width: kept.w, height: kept.h },
    body,
    Math.abs(element.scaleX || 1) * shown.x,
    Math.abs(element.scaleY || 1) * shown.y,
  );
  const line = { width: element.strokeWidth || 1, style: styleOf(element) };
  const centre = element.getRelativeCenterPoint();
  element.set({ scaleX: 1 / shown.x, scaleY: 1 / shown.y });
  setPathData(element as Path, lineArtPath({ body, start, end }, { width, height }, line));
  element.setPositionByOrigin(centre, 'center', 'center');
  const lineArt: LineArtRecord = { body, start, end, w: width, h: height };
  element.set({ qtvStyles: { ...element.qtvStyles, lineArt }, dirty: true });
  fitHandles(element, body === 'straight');
  element.setCoords();
}

const isStretched = (element: SceneObject): boolean => {
  const { x, y } = groupScale(element);
  return [element.scaleX * x, element.scaleY * y].some((scale) => Math.abs(Math.abs(scale) - 1) >= 0.001);
};

/** Ends a scaling: line art is drawn anew, also inside a group; answers whether there was any. */
export function settleLineArt(element: SceneObject): boolean {
  if (element.type === 'group') return groupMembers(element).filter(settleLineArt).length > 0;
  if (!lineArtOf(element) || !isStretched(element)) return false;
  redrawLineArt(element);
  return true;
}
