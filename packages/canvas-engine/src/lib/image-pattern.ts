import type { SceneObject } from '../contracts.ts';
import { FabricImage, type TSVGReviver } from '../scene.ts';
import { withoutHandles, withTiles } from './tiles.ts';

const PictureTile = withoutHandles(FabricImage);

/** What a picture draws, and how much larger or smaller that is than its file. */
interface Drawn {
  _element: HTMLImageElement;
  _filterScalingX: number;
  _filterScalingY: number;
}

/** A picture that repeats itself over the page. */
export class ImagePattern extends withTiles(FabricImage) {
  static override type = 'imagePattern';

  override makeTile(look: Record<string, unknown>): SceneObject {
    const tile = new PictureTile(this._element, { ...look, filters: [], resizeFilter: undefined });
    return this.share(tile);
  }

  /** Tiles are never filtered themselves: they show what this picture shows. */
  private share(tile: SceneObject): SceneObject {
    const { _element, _filterScalingX, _filterScalingY } = this as unknown as Drawn;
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
