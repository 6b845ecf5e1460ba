import type { SceneObject, Tile, TiledObject } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { holding, Point, Shadow, type TBBox, util } from '../scene.ts';
import { boxOf } from './boxes.ts';
import { REPEATED_CELLS } from './repeated-tiles.ts';
import { type Cell, cellsWithin, countWithin, tileCentre, type TileGrid, tileGrid } from './tile-grid.ts';
import { isInGroup, isInSelection, type Tiled } from './tiled.ts';

type Layout = SceneObject & Partial<TiledObject>;

/** The cells of `layout`, in a grid that is turned like `target`. */
function gridOf(layout: Layout, target: Layout): TileGrid {
  const box = layout.imagePatternRect ?? layout;
  const cell = { width: box.width * box.scaleX, height: box.height * box.scaleY };
  return tileGrid(cell, layout, (target.imagePatternRect ?? target).angle);
}

/** Runs a step while a member of a selection stands by itself where it is seen on the page. */
function onPage<Result>(object: SceneObject, step: () => Result): Result {
  if (!isInSelection(object)) return step();
  const { left, top, scaleX, scaleY, skewX, skewY, angle, flipX, flipY } = object;
  try {
    util.addTransformToObject(object, object.group!.calcTransformMatrix());
    return holding(object, { group: undefined }, step);
  } finally {
    Object.assign(object, { left, top, scaleX, scaleY, skewX, skewY, angle, flipX, flipY });
  }
}

/** The page, with a margin round it in page units, in the coordinates that the tiles lie in. */
export function pageAround(tiled: Tiled, margin = 0): TBBox {
  const { width, height } = tiled.canvas ? pageSize(tiled.canvas) : { width: 0, height: 0 };
  const corners = [-margin, width + margin].flatMap((x) =>
    [-margin, height + margin].map((y) => new Point(x, y)),
  );
  if (!isInGroup(tiled)) return util.makeBoundingBoxFromPoints(corners);
  const toGroup = util.invertTransform(tiled.group!.calcTransformMatrix());
  return util.makeBoundingBoxFromPoints(corners.map((corner) => corner.transform(toGroup)));
}

/** How far from its middle an object needs tiles for this area to be covered, wherever a drag takes it. */
function reachOver(area: TBBox, object: SceneObject): number {
  const { width, height } = boxOf(object);
  const { x, y } = object.getRelativeCenterPoint();
  const across = Math.max(area.width + width / 2, x - area.left, area.left + area.width - x);
  const down = Math.max(area.height + height / 2, y - area.top, area.top + area.height - y);
  return Math.hypot(across, down) + Math.hypot(width, height) / 2;
}

/** The cells that cover the page, also after a drag. */
function cellsFor(tiled: Tiled, target: SceneObject): readonly Cell[] {
  const grid = gridOf(target, target);
  const reach = reachOver(pageAround(tiled), target);
  return countWithin(grid, reach) > tiled.mostTiles ? REPEATED_CELLS : cellsWithin(grid, reach);
}

/** Whether the page takes this many times more tiles than there are. */
export const isShort = (tiled: Tiled, times: number): boolean =>
  !tiled.isRepeated && cellsFor(tiled, tiled).length > (tiled._objects?.length ?? 0) * times;

function place(tile: Tile, grid: TileGrid, target: SceneObject): void {
  const { x, y } = tileCentre(grid, target.getRelativeCenterPoint(), tile);
  Object.assign(tile.object, { left: x, top: y, angle: target.angle });
  tile.object.setCoords();
}

/** The record that tiles are made from, with live paints in place of their records. */
function lookFor(tiled: Tiled, target: SceneObject): Record<string, unknown> {
  const { type: _, ...record } = target.toObject();
  const { fill, stroke, shadow, clipPath, qtvStyles, id, visible, globalCompositeOperation } = tiled;
  return {
    ...record,
    fill,
    stroke,
    shadow: shadow && new Shadow(shadow),
    clipPath,
    qtvStyles,
    originX: 'center',
    originY: 'center',
    selectable: false,
    evented: false,
    imagePatternRect: null,
    qtvPatternSourceId: id,
    visible: visible !== false,
    globalCompositeOperation: globalCompositeOperation || 'source-over',
  };
}

/** Makes all tiles of an object anew, on the geometry of `target`. */
export function layTiles(tiled: Tiled, target: SceneObject): void {
  onPage(target, () => {
    const look = lookFor(tiled, target);
    const grid = gridOf(target, target);
    const cells = cellsFor(tiled, target);
    tiled.isRepeated = cells === REPEATED_CELLS;
    tiled._objects = cells.map((cell) => {
      if (cell.rowIndex === 0 && cell.colIndex === 0) return { ...cell, object: tiled };
      const tile = { ...cell, object: tiled.makeTile({ ...look, ...cell }) };
      place(tile, grid, target);
      return tile;
    });
  });
}

/** Puts the tiles that there are in their places. Smaller cells take more tiles: then all are made anew. */
export function placeTiles(tiled: Tiled, target: SceneObject): void {
  if (!tiled._objects?.length) return;
  onPage(target, () => {
    if (isShort(tiled, 1)) return tiled.reCreateObjects();
    const grid = gridOf(tiled, target);
    for (const tile of tiled._objects!) if (tile.object !== tiled) place(tile, grid, target);
  });
}
