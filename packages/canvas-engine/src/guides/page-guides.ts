import type { SceneCanvas, SceneObject } from '../contracts.ts';
import type { Axis, Line } from './alignment.ts';
import { boxOnPage, moveOnPage } from './neighbours.ts';
import { type SnappedAxes, snappedAxes } from './snapped-axes.ts';

/** Lines that dragged objects snap to, in page units: upright ones by their `v`, level ones by their `h`. */
export interface PageGuides {
  v: readonly number[];
  h: readonly number[];
  /** The distance of a grid's lines; 0 without a grid. */
  grid: number;
}

/** Screen pixels within which a dragged object is drawn to a guide. */
const REACH = 6;
const NONE: PageGuides = { v: [], h: [], grid: 0 };

const laid = new WeakMap<SceneCanvas, () => PageGuides>();

/** Lets a canvas snap to the guides that `read` answers at that moment. */
export const layGuides = (canvas: SceneCanvas, read: () => PageGuides): void => void laid.set(canvas, read);

/** The guides and grid lines near a place, as lines across the whole page. */
export function guidesNear(canvas: SceneCanvas, axis: Axis, place: number): Line[] {
  const { v, h, grid } = laid.get(canvas)?.() ?? NONE;
  const guides = axis === 'x' ? v : h;
  const nearest = grid > 0 ? [Math.round(place / grid) * grid] : [];
  return [...guides, ...nearest].map((at) => ({ at, from: -Infinity, to: Infinity }));
}

/** The shortest way that brings one of these places onto a guide within reach. */
function wayToGuide(canvas: SceneCanvas, axis: Axis, places: readonly number[], reach: number): number {
  const ways = places.flatMap((place) => guidesNear(canvas, axis, place).map(({ at }) => at - place));
  const near = ways.filter((way) => Math.abs(way) <= reach);
  return near.reduce((best, way) => (Math.abs(way) < Math.abs(best) ? way : best), near[0] ?? NaN);
}

/** Brings an edge or the middle of a dragged object onto a guide, on the axes that nothing else has taken. */
export function snapToGuides(canvas: SceneCanvas, target: SceneObject, taken: SnappedAxes): void {
  const { left, top, width, height } = boxOnPage(target);
  const reach = REACH / canvas.getZoom();
  const ways = {
    x: taken.x ? NaN : wayToGuide(canvas, 'x', [left, left + width / 2, left + width], reach),
    y: taken.y ? NaN : wayToGuide(canvas, 'y', [top, top + height / 2, top + height], reach),
  };
  if (ways.x || ways.y) moveOnPage(target, ways.x || 0, ways.y || 0);
  taken.x ||= !Number.isNaN(ways.x);
  taken.y ||= !Number.isNaN(ways.y);
}

/** Snaps dragged objects to the guides of the page. */
export function initPageGuides(canvas: SceneCanvas): void {
  canvas.on('object:moving', (move) => {
    if (canvas._currentTransform && laid.has(canvas)) snapToGuides(canvas, move.target, snappedAxes(move));
  });
}
