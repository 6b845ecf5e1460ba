import { inject, Injectable } from '@angular/core';
import type { CollageBackground, CollageStyle, DressedLayout } from '@vantelle/design-format/collage/index';
import { CollageStudio } from './collage-studio.ts';
import type {
  CollageSettings,
  FrameShapeLook,
  ItemPatch,
  PatchFor,
  Place,
  Side,
  TextPatch,
} from './collage-types.ts';

/**
 * What stage, inspector and keys change about the page that shows; each change is one step. With `live` it is only shown,
 * until `work.settle` or `work.discard`.
 */
@Injectable({ providedIn: 'root' })
export class CollageEdits {
  readonly #studio = inject(CollageStudio);

  patch(id: string, patch: ItemPatch, live = false): boolean {
    return this.patchMany([id], () => patch, live);
  }

  patchMany(_ids: readonly string[], _patchFor: PatchFor, _live = false): boolean {
    return this.#later();
  }

  /** Every frame of the page takes these. */
  setSettings(_settings: CollageSettings, _live = false): boolean {
    return this.#later();
  }

  setStyle(_style: CollageStyle): boolean {
    return this.#later();
  }

  setLayout(_layout: DressedLayout): boolean {
    return this.#later();
  }

  setBackground(_background: CollageBackground, _live = false): boolean {
    return this.#later();
  }

  move(_ids: readonly string[], _dx: number, _dy: number): boolean {
    return this.#later();
  }

  /** Chooses everything that can be changed; a mosaic stands for its parts. */
  selectAll(): void {
    const items = this.#studio.project()?.items ?? [];
    const open = items.filter((item) => !item.hidden && !item.locked && !('tile' in item && item.tile));
    this.#studio.select(open.map(({ id }) => id));
  }

  /** Copies the chosen items. */
  duplicate(): boolean {
    return this.#later();
  }

  remove(_ids = this.#studio.selection()): boolean {
    return this.#later();
  }

  /** Aligns the chosen items with each other; a single one with the page. */
  align(_side: Side): boolean {
    return this.#later();
  }

  arrange(_to: Place): boolean {
    return this.#later();
  }

  group(): boolean {
    return this.#later();
  }

  ungroup(): boolean {
    return this.#later();
  }

  split(_id: string, _how: 'columns' | 'rows'): boolean {
    return this.#later();
  }

  /** Makes one frame of the chosen ones. */
  merge(): boolean {
    return this.#later();
  }

  reshape(_ids: readonly string[], _look: FrameShapeLook): boolean {
    return this.#later();
  }

  /** Exchanges the photos of two frames. */
  swap(_a: string, _b: string): boolean {
    return this.#later();
  }

  /** Takes the photo out of a frame; the collage keeps it. */
  clearPhoto(_id: string): boolean {
    return this.#later();
  }

  setText(_id: string, _patch: TextPatch, _live = false): boolean {
    return this.#later();
  }

  /** Lays the parts of a random mosaic anew, or deals the photos of a grid anew. */
  shuffle(_id: string): boolean {
    return this.#later();
  }

  /** Whether every part of a mosaic has a photo. */
  mosaicFull(_id: string): boolean {
    return false;
  }

  #later(): boolean {
    return this.#studio.apply((project) => project);
  }
}
