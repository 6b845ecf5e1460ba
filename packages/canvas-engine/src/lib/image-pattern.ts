import type { SceneObject } from '../contracts.ts';
import { FabricImage, type TSVGReviver } from '../scene.ts';
import { withoutHandles, withTiles } from './tiles.ts';

/** How far a turned picture reaches over its edges, in pixels of what it is drawn on: what is behind would shine through. */
const OVERLAP = 0.5;

/** Draws one of an object's tiles so that no seam shows where it meets the next. Edges along the pixels meet by themselves. */
function withoutSeams(ctx: CanvasRenderingContext2D, tiled: ImagePattern, draw: () => void): void {
  const { a, b, c, d } = ctx.getTransform();
  const across = Math.hypot(a, b) * tiled.width;
  const down = Math.hypot(c, d) * tiled.height;
  const isTurned = Math.min(Math.abs(a), Math.abs(b)) > 1e-6 * Math.hypot(a, b);
  // What is see-through would be darker where it lies twice.
  if (!isTurned || !across || !down || ctx.globalAlpha < 1) return draw();
  const overlap = (spacing: number): number => (spacing > 0 ? 0 : 2 * OVERLAP);
  ctx.save();
  ctx.scale(
    1 + overlap(tiled.imagePatternHorizontalSpacing) / across,
    1 + overlap(tiled.imagePatternVerticalSpacing) / down,
  );
  draw();
  ctx.restore();
}

class PictureTile extends withoutHandles(FabricImage) {
  declare whole: ImagePattern;

  override _renderFill(ctx: CanvasRenderingContext2D): void {
    withoutSeams(ctx, this.whole, () => super._renderFill(ctx));
  }
}

/** A picture that repeats itself over the page. */
export class ImagePattern extends withTiles(FabricImage) {
  static override type = 'imagePattern';

  override _renderFill(ctx: CanvasRenderingContext2D): void {
    withoutSeams(ctx, this, () => super._renderFill(ctx));
  }

  override makeTile(look: Record<string, unknown>): SceneObject {
    const tile = new PictureTile(this._element, { ...look, filters: [], resizeFilter: undefined });
    return this.share(Object.assign(tile, { whole: this }));
  }

  /** Tiles are never filtered themselves: they show what this picture shows. */
  private share(tile: SceneObject): SceneObject {
    const { _element, _filterScalingX, _filterScalingY } = this;
    return Object.assign(tile, { _element, _filterScalingX, _filterScalingY, dirty: true });
  }

  override applyFilters(...given: Parameters<FabricImage['applyFilters']>): void {
    super.applyFilters(...given);
    for (const tile of this.tiles()) this.share(tile);
  }

  override setElement(...given: Parameters<FabricImage['setElement']>): void {
    super.setElement(...given);
    const { width, height } = this;
    for (const tile of this.tiles()) Object.assign(this.share(tile), { width, height });
    this.setCoordsObjects();
  }

  /** A step of the class's own, so that a link goes round the whole and not round each tile. */
  override toSVG(reviver?: TSVGReviver): string {
    return super.toSVG(reviver);
  }
}
