import { inject, Injectable, signal } from '@angular/core';
import type {
  CollageBackground,
  DressedLayout,
  MosaicArrangement,
  MosaicOutline,
} from '@vantelle/design-format/collage/index';
import { CollageStudio } from './collage-studio.ts';
import type { FrameShapeLook, PanelItem, Point } from './collage-types.ts';

export interface MosaicOptions {
  box?: { x: number; y: number; width: number; height: number };
  arrange?: MosaicArrangement;
  rows?: number;
  cols?: number;
  gap?: number;
}

/** A drawing that becomes the background. */
export interface TextureDrawing {
  svg: string;
  name: string;
  /** The colour under it. */
  color: string;
  blend?: GlobalCompositeOperation;
  opacity?: number;
}

/** Puts what the panels offer on the page, and chooses it. Without a point it stands in the middle, or where it is made for. */
@Injectable({ providedIn: 'root' })
export class CollageItems {
  readonly #studio = inject(CollageStudio);
  /** The item that is being dragged out of a panel. */
  readonly dragging = signal<PanelItem | null>(null);

  addPanelItem(_item: PanelItem, _at?: Point): boolean {
    return this.#later();
  }

  addShapedFrame(_look: FrameShapeLook, _at?: Point): boolean {
    return this.#later();
  }

  async addMosaic(_outline: MosaicOutline, _at?: Point, _options: MosaicOptions = {}): Promise<boolean> {
    return this.#later();
  }

  /** Makes a mosaic of a frame or a text, in its place. */
  async toMosaic(
    _id: string,
    _outline: MosaicOutline,
    _arrange: MosaicArrangement = 'grid',
  ): Promise<boolean> {
    return this.#later();
  }

  /** Makes one frame of a mosaic that fills a shape. */
  toFrame(_id: string): boolean {
    return this.#later();
  }

  async useTemplate(_template: DressedLayout): Promise<boolean> {
    return this.#later();
  }

  async useTexture(_texture: TextureDrawing): Promise<boolean> {
    return this.#later();
  }

  #later(): boolean {
    return this.#studio.apply((project) => project);
  }
}

/** The one colour that stands for a background. */
export const flatColour = (background: CollageBackground): string =>
  background.kind === 'solid' || background.kind === 'texture' ? background.color : '#ffffff';
