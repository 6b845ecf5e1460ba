import type { SceneObject, Tile, TiledObject } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import {
  Group,
  holding,
  Point,
  Shadow,
  type StaticCanvas,
  type TBBox,
  type TSVGReviver,
  util,
} from '../scene.ts';
import { boxOf, overlap, shownBy, touch } from './boxes.ts';
import { drawRepeated, REPEATED_CELLS, repeatedSvg } from './repeated-tiles.ts';
import { holdRelations, restoreRelations } from './tile-following.ts';
import { type Cell, cellsWithin, countWithin, tileCentre, type TileGrid, tileGrid } from './tile-grid.ts';
import { type CanvasListener, keepInReach, listenOnCanvas, stopListening } from './tile-listeners.ts';

/** How a tiled object is laid out, as its record stores it. */
const LAYOUT_KEYS = [
  'imagePatternAngle',
  'imagePatternHorizontalSpacing',
  'imagePatternVerticalSpacing',
  'imagePatternHorizontalOffset',
  'imagePatternVerticalOffset',
];

/** What the tiles take over as soon as it is set on the object that they repeat. */
const FORWARDED = [
  'flipX',
  'flipY',
  'opacity',
  'visible',
  'globalCompositeOperation',
  'angle',
  'shadow',
  'qtvStyles',
];

/** The share of the page's longer side by which tiles reach over its edges in SVG, for prints with a bleed. */
const SVG_MARGIN = 0.15;

type ObjectClass = abstract new (...given: any[]) => SceneObject;
type Layout = SceneObject & Partial<TiledObject>;

/** An object that repeats itself over the page. */
export type Tiled = InstanceType<ReturnType<typeof withTiles<ObjectClass>>>;

/** Whether an object repeats itself over the page. */
export const isTiled = (object?: SceneObject | null): object is Tiled =>
  object?.type === 'imagePattern' || object?.type === 'textboxPattern';

/** A plain kind of object for tiles: nobody selects one, and which are drawn is decided for all of them. */
export function withoutHandles<Kind extends new (...given: any[]) => SceneObject>(Base: Kind) {
  return class Tile extends Base {
    static createControls(): { controls: Record<string, never> } {
      return { controls: {} };
    }

    override isOnScreen(): boolean {
      return true;
    }
  };
}

/** The cells of `layout`, in a grid that is turned like `target`. */
function gridOf(layout: Layout, target: Layout): TileGrid {
  const box = layout.imagePatternRect ?? layout;
  const cell = { width: box.width * box.scaleX, height: box.height * box.scaleY };
  return tileGrid(cell, layout, (target.imagePatternRect ?? target).angle);
}

/** Runs a step while a member of a selection stands by itself where it is seen on the page. */
function onPage<Result>(object: SceneObject, step: () => Result): Result {
  const selection = object.group;
  if (selection?.type !== 'activeSelection') return step();
  const { left, top, scaleX, scaleY, skewX, skewY, angle, flipX, flipY } = object;
  try {
    util.addTransformToObject(object, selection.calcTransformMatrix());
    return holding(object, { group: undefined }, step);
  } finally {
    Object.assign(object, { left, top, scaleX, scaleY, skewX, skewY, angle, flipX, flipY });
  }
}

/** How far from its middle an object needs tiles for this area to be covered, wherever a drag takes it. */
function reachOver(area: TBBox, object: SceneObject): number {
  const { width, height } = boxOf(object);
  const { x, y } = object.getRelativeCenterPoint();
  const across = Math.max(area.width + width / 2, x - area.left, area.left + area.width - x);
  const down = Math.max(area.height + height / 2, y - area.top, area.top + area.height - y);
  return Math.hypot(across, down) + Math.hypot(width, height) / 2;
}

/**
 * A class of objects that repeat themselves over the page in rows and columns. The object stays what a person selects
 * and changes; its tiles follow it, are drawn and written into SVG in its place in the stack, and are never stored.
 * Where a page would take more than `mostTiles`, a few are drawn over and over.
 */
export function withTiles<Kind extends ObjectClass>(Base: Kind, mostTiles = 1000) {
  abstract class TiledKind extends Base implements TiledObject {
    declare imagePatternHorizontalSpacing: number;
    declare imagePatternVerticalSpacing: number;
    declare imagePatternHorizontalOffset: number;
    declare imagePatternVerticalOffset: number;
    declare imagePatternRect?: SceneObject | null;
    /** The object itself in the place (0, 0), and its tiles. Missing while the object is being made. */
    declare _objects?: Tile[];
    declare isRepeated?: boolean;
    declare isImagePatternSelected?: boolean;
    declare __qtvCanvasListeners?: CanvasListener[];

    constructor(...given: any[]) {
      super(...given);
      this._objects = [];
      this.on('added', ({ target }) => this.enter(target));
      this.on('removed', ({ target }) => this.leave(target));
    }

    /** A plain object with this look. */
    protected abstract makeTile(look: Record<string, unknown>): SceneObject;

    private enter(page: StaticCanvas | Group): void {
      if (page instanceof Group) return;
      stopListening(this);
      this.__qtvCanvasListeners = listenOnCanvas(this, page);
      this.reCreateObjects();
      page.requestRenderAll();
    }

    private leave(page: StaticCanvas | Group): void {
      if (page instanceof Group) return;
      stopListening(this);
      this.removeObjects();
    }

    /** A member of a group gets its tiles when they are first needed: before that, it may not stand on a page yet. */
    completeTiles(): void {
      if (this.isImagePatternInGroup() && !this._objects?.length) this.reCreateObjects();
    }

    /** The tiles without the object itself. */
    tiles(): SceneObject[] {
      return (this._objects ?? []).map((tile) => tile.object).filter((object) => object !== this);
    }

    getImagePatternWidth(): number {
      return this.canvas ? pageSize(this.canvas).width : 0;
    }

    getImagePatternHeight(): number {
      return this.canvas ? pageSize(this.canvas).height : 0;
    }

    isImagePatternInGroup(): boolean {
      return !!this.group && !this.isImagePatternInActiveSelection();
    }

    isImagePatternInActiveSelection(): boolean {
      return this.group?.type === 'activeSelection';
    }

    isCollision(a: TBBox, b: TBBox): boolean {
      return touch(a, b);
    }

    /** The cells that cover the page, also after a drag. */
    private cellsFor(target: SceneObject): readonly Cell[] {
      const grid = gridOf(target, target);
      const reach = reachOver(this.page(), target);
      return countWithin(grid, reach) > mostTiles ? REPEATED_CELLS : cellsWithin(grid, reach);
    }

    /** Lays all tiles out anew on the geometry of `target`, with a look from its record. */
    createObjects(look: Record<string, unknown>, target: SceneObject = this): void {
      const cells = this.cellsFor(target);
      this.isRepeated = cells === REPEATED_CELLS;
      this._objects = cells.map((cell) => ({
        ...cell,
        object: cell.rowIndex === 0 && cell.colIndex === 0 ? this : this.createObject(cell, look, target),
      }));
    }

    /** Makes the tile of one cell. */
    createObject(cell: Cell, look: Record<string, unknown>, target: SceneObject = this): SceneObject {
      const object = this.makeTile({
        ...look,
        ...cell,
        originX: 'center',
        originY: 'center',
        selectable: false,
        evented: false,
        qtvPatternSourceId: this.id,
        visible: this.visible !== false,
        globalCompositeOperation: this.globalCompositeOperation || 'source-over',
        imagePatternRect: null,
      });
      this.place({ ...cell, object }, gridOf(target, target), target);
      return object;
    }

    private place(tile: Tile, grid: TileGrid, target: SceneObject): void {
      const { x, y } = tileCentre(grid, target.getRelativeCenterPoint(), tile);
      Object.assign(tile.object, { left: x, top: y, angle: target.angle });
      tile.object.setCoords();
    }

    removeObjects(): void {
      for (const tile of this.tiles()) tile.canvas = undefined;
    }

    reCreateObjects(target: SceneObject = this): void {
      this.removeObjects();
      onPage(target, () => this.createObjects(this.lookFor(target), target));
    }

    /** The record that tiles are made from, with live paints in place of their records. */
    private lookFor(target: SceneObject): Record<string, unknown> {
      const { type: _, ...record } = target.toObject();
      const { fill, stroke, shadow, clipPath, qtvStyles } = this;
      return { ...record, fill, stroke, shadow: shadow && new Shadow(shadow), clipPath, qtvStyles };
    }

    setCoordsObjects(target: SceneObject = this): void {
      const tiles = this._objects;
      if (!tiles?.length) return;
      onPage(target, () => {
        // Smaller cells take more tiles.
        if (!this.isRepeated && this.isShort(1)) return this.reCreateObjects();
        const grid = gridOf(this, target);
        for (const tile of tiles) if (tile.object !== this) this.place(tile, grid, target);
      });
    }

    beforeUpdateMinions(target?: SceneObject): void {
      if (target) holdRelations(this, target);
    }

    updateMinions(target?: SceneObject): void {
      if (!target) return;
      restoreRelations(this, target);
      // Tiles that shrink with their object would soon leave the page bare.
      if (target !== this || this.isRepeated || !this.isShort(1.1)) return;
      this.reCreateObjects();
      holdRelations(this, target);
    }

    /** Whether the page takes this many times more tiles than there are. */
    private isShort(times: number): boolean {
      return this.cellsFor(this).length > (this._objects?.length ?? 0) * times;
    }

    limitBoxMoving(target: SceneObject): void {
      if (this.canvas) keepInReach(target, this.canvas);
    }

    /** Which changes the tiles take over at once. */
    protected forwarded(): readonly string[] {
      return FORWARDED;
    }

    override _set(key: string, value: unknown): this {
      if (this.forwarded().includes(key) && !this.isImagePatternInActiveSelection())
        for (const tile of this.tiles()) tile.set(key, value instanceof Shadow ? new Shadow(value) : value);
      return super._set(key, value);
    }

    /** The page, with a margin round it, in the coordinates that the tiles lie in. */
    private page(margin = 0): TBBox {
      const right = this.getImagePatternWidth() + margin;
      const bottom = this.getImagePatternHeight() + margin;
      const corners = [-margin, right].flatMap((x) => [-margin, bottom].map((y) => new Point(x, y)));
      if (!this.isImagePatternInGroup()) return util.makeBoundingBoxFromPoints(corners);
      const toGroup = util.invertTransform(this.group!.calcTransformMatrix());
      return util.makeBoundingBoxFromPoints(corners.map((corner) => corner.transform(toGroup)));
    }

    /** Lets the tiles be drawn as if they stood where this object does, and behind the same mask. */
    private joinTiles(): void {
      const { canvas, clipPath } = this;
      const group = this.isImagePatternInGroup() ? this.group : undefined;
      for (const tile of this.tiles()) Object.assign(tile, { canvas, clipPath, group, parent: group });
    }

    override render(ctx: CanvasRenderingContext2D): void {
      if (this.isNotVisible()) return;
      this.completeTiles();
      if (this.isImagePatternSelected && !this.group) this.imagePatternRect?.render(ctx);
      const area = overlap(this.page(), shownBy(ctx));
      this.joinTiles();
      if (this.isRepeated && drawRepeated(ctx, this._objects!, area)) return;
      for (const { object } of this._objects ?? [])
        if (object === this) super.render(ctx);
        else if (!this.isRepeated && touch(boxOf(object), area)) object.render(ctx);
    }

    /** The object without its tiles. */
    ownSvg(reviver?: TSVGReviver): string {
      return super.toSVG(reviver);
    }

    override toSVG(reviver?: TSVGReviver): string {
      this.completeTiles();
      const margin = Math.max(this.getImagePatternWidth(), this.getImagePatternHeight()) * SVG_MARGIN;
      const area = this.page(margin);
      this.joinTiles();
      const pieces = (this._objects ?? []).map(({ object }) => {
        if (object === this) return this.ownSvg(reviver);
        return !this.isRepeated && touch(boxOf(object), area) ? object.toSVG(reviver) : '';
      });
      return (this.isRepeated ? repeatedSvg(this._objects!, area, reviver) : '') + pieces.join('');
    }

    override toObject(extra: string[] = []): any {
      const box = this.imagePatternRect;
      const { imagePatternRect: _, ...record } = super.toObject([...LAYOUT_KEYS, ...extra]);
      return box ? { ...record, imagePatternRect: box.toObject() } : record;
    }

    /** Says yes so that a group draws it afresh: the group's own bitmap would end at the group's box and cut tiles off. */
    override willDrawShadow(): boolean {
      return true;
    }
  }
  return TiledKind;
}
