/*
 * Swaps the active picture or text for a tiled element and back, reads its pattern for the
 * selection, and changes the spacing, offsets, angle and size of the tiles. Switching waits for a
 * converted element and then replaces the old one in the stack, while the other setters change the
 * tiled element itself and do nothing when the active one doesn't repeat. Angle and size share one
 * helper that wraps the change in withTiles.
 */
import { inject, Injectable } from '@angular/core';
import type { SceneObject, TiledObject } from '@vantelle/canvas-engine';
import type { IText } from '@vantelle/canvas-engine/scene';
import { clamp, roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { withTiles } from '../elements/with-tiles.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { PatternReading } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

type PatternLayout = Pick<PatternReading, 'hSpacing' | 'vSpacing' | 'hOffset' | 'vOffset'>;

type Repeated = SceneObject & TiledObject;

/**
 * A new layout field needs its stored name here, or the satisfies check fails; reading and writing
 * both go through this table.
 */
const STORED = {
  hSpacing: 'imagePatternHorizontalSpacing',
  vSpacing: 'imagePatternVerticalSpacing',
  hOffset: 'imagePatternHorizontalOffset',
  vOffset: 'imagePatternVerticalOffset',
} as const satisfies Record<keyof PatternLayout, keyof TiledObject>;

const FIELDS = Object.keys(STORED) as (keyof PatternLayout)[];

const isRepeated = (element: SceneObject | null): element is Repeated =>
  element?.type === 'imagePattern' || element?.type === 'textboxPattern';

const isText = ({ type }: SceneObject): boolean => type === 'textbox' || type === 'textboxPattern';

const converted = (element: SceneObject, on: boolean): Promise<SceneObject | undefined> => {
  // Both text types count as text, so this test picks the right pair of conversions in either
  // direction.
  if (isText(element)) return on ? element.toTextboxPattern() : element.toTextboxFromPattern();
  return on ? element.toImagePattern() : element.toImage();
};

/** Changes the tile that all others follow. */
function reshape(page: OpenPage, change: (tile: Repeated) => void, how?: Ending): void {
  const tile = page.activeObject();
  if (!isRepeated(tile)) return;
  page.change(tile, how, () => withTiles(tile, () => change(tile)));
}

/** Pictures and texts that repeat themselves over the page. */
@Injectable({ providedIn: 'root' })
export class Patterns implements PagePart {
  readonly #page = inject(OpenPage);

  readPattern(element: SceneObject): PatternReading | null {
    // Videos are images with a videoSrc and can't be repeated; null tells the caller so.
    const isPossible = element.type === 'textbox' || (element.type === 'image' && !element.videoSrc);
    if (!isRepeated(element) && !isPossible) return null;
    // An element that doesn't repeat yet may lack these fields: Number(undefined) is NaN, which
    // becomes 0.
    const layout = FIELDS.map((field) => [field, Number((element as Repeated)[STORED[field]]) || 0]);
    // The tile size comes from scaleX without its sign, so a mirrored -0.5 reads as 50.
    return {
      on: isRepeated(element),
      kind: isText(element) ? 'text' : 'image',
      isAnimated: Boolean(element.spriteSrc),
      ...(Object.fromEntries(layout) as PatternLayout),
      angle: Math.round(element.angle) || 0,
      tileSize: roundTo((Math.abs(element.scaleX) || 1) * 100, 1),
    };
  }

  /** Repeats the chosen element, or leaves only one of it. */
  async setPattern(on: boolean): Promise<void> {
    const element = this.#page.activeObject();
    const before = element && this.readPattern(element);
    // Asking for the state that already holds ends here, before anything is converted or recorded.
    if (!element || !before || before.on === on) return;
    if (this.#page.isEditingText()) (element as IText).exitEditing();
    const shadow = element.shadow;
    await this.#page.whenHere(converted(element, on), (other) => {
      const canvas = this.#page.canvas!;
      // Looked up only after the wait, because the element may have moved or gone meanwhile; -1
      // drops the result.
      const at = canvas.getObjects().indexOf(element);
      if (!other || at < 0) return;
      this.#page.changeLayers(() => {
        other.set({ id: element.id, shadow });
        canvas.discardActiveObject();
        canvas.remove(element);
        // With the old element removed first, its index is the free slot: a, t, b becomes a, b,
        // and inserting at 1 restores the order.
        canvas.insertAt(at, other);
        this.#page.choose([other]);
      });
    });
  }

  setPatternLayout(layout: Partial<PatternLayout>, how?: Ending): void {
    const tile = this.#page.activeObject();
    if (!isRepeated(tile)) return;
    this.#page.change(tile, how, () => {
      // Comparing with undefined lets 0 through, so a spacing or offset can be reset while absent
      // fields keep their values.
      for (const field of FIELDS) if (layout[field] !== undefined) tile[STORED[field]] = layout[field];
      tile.setCoordsObjects();
    });
  }

  setPatternAngle(degrees: number, how?: Ending): void {
    reshape(this.#page, (tile) => tile.rotate(degrees), how);
  }

  setPatternTileSize(percent: number, how?: Ending): void {
    reshape(
      this.#page,
      (tile) => {
        // Taken before scaling and restored afterwards, so that the tile grows about its middle
        // whatever its origin.
        const centre = tile.getRelativeCenterPoint();
        const scale = clamp(percent / 100, 0.01, 20);
        // Must be read before the scales are set: 0.5 by 0.25 gives 0.5, so 100 percent becomes 1
        // by 0.5. The signs are put back separately to keep a mirrored tile mirrored.
        const ratio = Math.abs((tile.scaleY || 1) / (tile.scaleX || 1));
        tile.set({
          scaleX: scale * (Math.sign(tile.scaleX) || 1),
          scaleY: scale * ratio * (Math.sign(tile.scaleY) || 1),
        });
        tile.setPositionByOrigin(centre, 'center', 'center');
      },
      how,
    );
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { pattern: this.readPattern(element) };
  }
}
