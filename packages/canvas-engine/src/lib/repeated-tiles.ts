import type { SceneObject, Tile } from '../contracts.ts';
import { holding, Point, type TBBox, type TMat2D, type TSVGReviver, util } from '../scene.ts';
import { boxOf, touch } from './boxes.ts';
import type { Cell } from './tile-grid.ts';

/**
 * The cells that are objects where a page takes very many tiles. A grid is the same again every second row and column,
 * so the tiles in rows 1 and 2 of columns 1 and 2 are drawn over and over, shifted, for all others.
 */
export const REPEATED_CELLS: readonly Cell[] = [2, 1, 0, -1, -2].flatMap((rowIndex) =>
  [2, 1, 0, -1, -2].map((colIndex) => ({ rowIndex, colIndex })),
);

/** Above this many drawings a frame would take too long: one period is drawn once and fills the page as a pattern. */
const MOST_STAMPS = 1500;

/** Four neighbouring tiles and the ways to their equals two columns to the right and two rows below. */
interface Period {
  tiles: readonly Tile[];
  along: Point;
  down: Point;
}

interface Stamp {
  tile: SceneObject;
  way: Point;
}

function periodOf(tiles: readonly Tile[]): Period {
  const centre = (row: number, column: number): Point =>
    tiles.find((tile) => tile.rowIndex === row && tile.colIndex === column)!.object.getRelativeCenterPoint();
  return {
    tiles: tiles.filter(({ rowIndex, colIndex }) => rowIndex > 0 && colIndex > 0),
    along: centre(1, -1).subtract(centre(1, 1)),
    down: centre(-1, 1).subtract(centre(1, 1)),
  };
}

/** Where a tile has to be drawn so that it and its equals cover an area. */
function stampsOf({ object: tile }: Tile, { along, down }: Period, area: TBBox): Stamp[] {
  const box = boxOf(tile);
  const toSteps = util.invertTransform([along.x, along.y, down.x, down.y, box.left, box.top]);
  const corners = [area.left - box.width, area.left + area.width].flatMap((x) =>
    [area.top - box.height, area.top + area.height].map((y) => new Point(x, y).transform(toSteps)),
  );
  const steps = util.makeBoundingBoxFromPoints(corners);
  const stamps: Stamp[] = [];
  for (let j = Math.floor(steps.top); j <= steps.top + steps.height; j++)
    for (let i = Math.floor(steps.left); i <= steps.left + steps.width; i++) {
      const way = along.scalarMultiply(i).add(down.scalarMultiply(j));
      if (touch({ ...box, left: box.left + way.x, top: box.top + way.y }, area)) stamps.push({ tile, way });
    }
  return stamps;
}

/** Where all tiles have to be drawn so that they cover an area but for the place of the object that they repeat. */
function stampsAround(period: Period, area: TBBox): Stamp[] {
  const own = period.along.add(period.down);
  return period.tiles.flatMap((tile) => {
    const stamps = stampsOf(tile, period, area);
    const isTwin = tile.rowIndex === 2 && tile.colIndex === 2;
    return isTwin ? stamps.filter(({ way }) => !way.eq(own)) : stamps;
  });
}

/** Runs a step with a tile in another place. */
const stamped = <Result>({ tile, way }: Stamp, step: (tile: SceneObject) => Result): Result =>
  holding(tile, { left: tile.left + way.x, top: tile.top + way.y }, () => step(tile));

/**
 * Draws these tiles' equals over an area. The place of the object that they repeat stays free, unless there are so many
 * that they are drawn as one pattern: then it answers true.
 */
export function drawRepeated(ctx: CanvasRenderingContext2D, tiles: readonly Tile[], area: TBBox): boolean {
  const period = periodOf(tiles);
  const { along, down } = period;
  const count = (4 * area.width * area.height) / Math.abs(along.x * down.y - along.y * down.x);
  if (count > MOST_STAMPS) {
    fillWithPeriod(ctx, period, area);
    return true;
  }
  for (const stamp of stampsAround(period, area)) stamped(stamp, (tile) => tile.render(ctx));
  return false;
}

function fillWithPeriod(ctx: CanvasRenderingContext2D, period: Period, area: TBBox): void {
  const { tiles, along, down } = period;
  const origin = tiles[0]!.object.getRelativeCenterPoint();
  const scale = Math.hypot(ctx.getTransform().a, ctx.getTransform().b);
  const width = Math.max(1, Math.round(Math.hypot(along.x, along.y) * scale));
  const height = Math.max(1, Math.round(Math.hypot(down.x, down.y) * scale));
  const toPage: TMat2D = [
    along.x / width,
    along.y / width,
    down.x / height,
    down.y / height,
    origin.x,
    origin.y,
  ];
  const block = Object.assign(util.createCanvasElement(), { width, height });
  const blockContext = block.getContext('2d')!;
  blockContext.transform(...util.invertTransform(toPage));
  const corners = [origin, origin.add(along), origin.add(down), origin.add(along).add(down)];
  const blockArea = util.makeBoundingBoxFromPoints(corners);
  for (const tile of tiles)
    for (const stamp of stampsOf(tile, period, blockArea))
      stamped(stamp, (object) =>
        holding(object, { globalCompositeOperation: 'source-over' }, () => object.render(blockContext)),
      );
  const pattern = ctx.createPattern(block, 'repeat')!;
  pattern.setTransform(new DOMMatrix(toPage));
  ctx.save();
  ctx.globalCompositeOperation = tiles[0]!.object.globalCompositeOperation;
  ctx.fillStyle = pattern;
  ctx.fillRect(area.left, area.top, area.width, area.height);
  ctx.restore();
}

/** The same tiles as SVG. */
export function repeatedSvg(tiles: readonly Tile[], area: TBBox, reviver?: TSVGReviver): string {
  return stampsAround(periodOf(tiles), area)
    .map((stamp) => stamped(stamp, (tile) => tile.toSVG(reviver)))
    .join('');
}
