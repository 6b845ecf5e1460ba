import type { SceneObject, Tile, TiledObject } from '../contracts.ts';
import { sharingEffects } from '../looks/picture-effects.ts';
import { Group, Shadow, type StaticCanvas, type TSVGReviver } from '../scene.ts';
import { drawTiles, tilesSvg } from './tile-drawing.ts';
import { holdRelations, restoreRelations } from './tile-following.ts';
import { isShort, layTiles, placeTiles } from './tile-layout.ts';
import { listenOnCanvas, stopListening } from './tile-listeners.ts';
import { type CanvasListener, isInGroup, isInSelection } from './tiled.ts';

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

type ObjectClass = abstract new (...given: any[]) => SceneObject;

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

/**
 * A class of objects that repeat themselves over the page in rows and columns. The object stays what a person selects
 * and changes; its tiles follow it, are drawn and written into SVG in its place in the stack, and are never stored.
 */
export function withTiles<Kind extends ObjectClass>(Base: Kind, mostTiles = 1000) {
  abstract class TiledKind extends Base implements TiledObject {
    declare imagePatternHorizontalSpacing: number;
    declare imagePatternVerticalSpacing: number;
    declare imagePatternHorizontalOffset: number;
    declare imagePatternVerticalOffset: number;
    declare imagePatternRect?: SceneObject | null;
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

    abstract makeTile(look: Record<string, unknown>): SceneObject;

    get mostTiles(): number {
      return mostTiles;
    }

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
      for (const tile of this.tiles()) tile.canvas = undefined;
    }

    /** A member of a group gets its tiles when they are first needed: before that, it may not stand on a page yet. */
    completeTiles(): void {
      if (isInGroup(this) && !this._objects?.length) this.reCreateObjects();
    }

    tiles(): SceneObject[] {
      return (this._objects ?? []).map((tile) => tile.object).filter((object) => object !== this);
    }

    reCreateObjects(target: SceneObject = this): void {
      for (const tile of this.tiles()) tile.canvas = undefined;
      layTiles(this, target);
    }

    setCoordsObjects(target: SceneObject = this): void {
      placeTiles(this, target);
    }

    beforeUpdateMinions(target?: SceneObject): void {
      if (target) holdRelations(this, target);
    }

    updateMinions(target?: SceneObject): void {
      if (!target) return;
      restoreRelations(this, target);
      // Tiles that shrink with their object would soon leave the page bare.
      if (target !== this || !isShort(this, 1.1)) return;
      this.reCreateObjects();
      holdRelations(this, target);
    }

    /** Which changes the tiles take over at once. */
    protected forwarded(): readonly string[] {
      return FORWARDED;
    }

    override _set(key: string, value: unknown): this {
      if (this.forwarded().includes(key) && !isInSelection(this))
        for (const tile of this.tiles()) tile.set(key, value instanceof Shadow ? new Shadow(value) : value);
      return super._set(key, value);
    }

    override render(ctx: CanvasRenderingContext2D): void {
      if (!this.isNotVisible()) drawTiles(this, ctx, () => super.render(ctx));
    }

    ownSvg(reviver?: TSVGReviver): string {
      return super.toSVG(reviver);
    }

    override toSVG(reviver?: TSVGReviver): string {
      return sharingEffects(() => tilesSvg(this, reviver));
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
