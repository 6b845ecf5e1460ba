import { inject, Injectable, signal } from '@angular/core';
import {
  addMosaic,
  applyLayout,
  isFrame,
  isLocked,
  isMosaic,
  isTile,
  itemOf,
  layoutFonts,
  outlineFonts,
  type CollageItem,
  type CollageMedia,
  type CollageProject,
  type DressedLayout,
  type MosaicArrangement,
  type MosaicOutline,
  type ShapeItem,
  type TextItem,
} from '@vantelle/design-format/collage/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { fittedText } from '../../../shared/studio/text-fit.ts';
import { CollageEdits } from './collage-edits.ts';
import { CollageStudio } from './collage-studio.ts';
import type { FrameShapeLook, PanelItem, Point } from './collage-types.ts';
import { withTemplate } from './laid-out.ts';
import { about, frameOfMosaic, itemFromPanel, readable, shapedFrame } from './made-items.ts';
import { inPlaceOf, mosaicInPlaceOf, type MosaicOptions } from './made-mosaics.ts';
import { drawTexture, textureMedium, withTexture, type TextureDrawing } from './textures.ts';

/** Puts what the panels offer on the page, and chooses it. Without a point it stands in the middle, or where it is made for. */
@Injectable({ providedIn: 'root' })
export class CollageItems {
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #heightOf = (text: TextItem): number | null => this.#studio.engine()?.textHeight(text) ?? null;
  /** The item that is being dragged out of a panel. */
  readonly dragging = signal<PanelItem | null>(null);

  addPanelItem(item: PanelItem, at?: Point): boolean {
    const isDone = this.#add((project, id) => {
      const made = itemFromPanel(item, project, id);
      return made && readable(this.#fitted(at ? about(made, at) : made), project);
    });
    const made = this.#studio.only();
    if (isDone && made?.kind === 'text') this.#studio.newText.set(made.id);
    return isDone;
  }

  addShapedFrame(look: FrameShapeLook, at?: Point): boolean {
    return this.#add((project, id) => shapedFrame(project, look, id, at));
  }

  /** Adds a shape or words, to be filled with photos. */
  addMosaic(outline: MosaicOutline, at?: Point, options: MosaicOptions = {}): Promise<boolean> {
    return this.#withFonts(outlineFonts(outline), () =>
      this.#choosing((project, newId) => {
        const { project: next, id } = addMosaic(project, outline, newId, options);
        const items = next.items.map((item) =>
          at && item.id === id && isMosaic(item) ? about(item, at) : item,
        );
        return { project: { ...next, items }, id };
      }),
    );
  }

  /** Makes a mosaic of a frame or a text, in its place. A photo goes into its first part. */
  toMosaic(id: string, outline: MosaicOutline, arrange: MosaicArrangement = 'grid'): Promise<boolean> {
    return this.#withFonts(outlineFonts(outline), () =>
      this.#choosing((project) => {
        const item = itemOf(project, id);
        const isFit = (isFrame(item) && !isTile(item)) || item?.kind === 'text';
        if (!item || !isFit || isLocked(project, item)) return null;
        return mosaicInPlaceOf(project, item, { outline, arrange }, this.#studio);
      }),
    );
  }

  /** Makes one frame of a mosaic that fills a shape. */
  toFrame(id: string): boolean {
    return this.#choosing((project, newId) => {
      const mosaic = itemOf(project, id);
      if (!isMosaic(mosaic) || mosaic.outline.kind !== 'shape' || mosaic.locked) return null;
      const frame = frameOfMosaic(project, mosaic, mosaic.outline, newId());
      return { project: inPlaceOf(project, mosaic, [frame]), id: frame.id };
    });
  }

  /** Lays the page out anew. Photos that fill words are divided by the letters. */
  useLayout(layout: DressedLayout): Promise<boolean> {
    return this.#withFonts(layoutFonts(layout), () => this.#edits.setLayout(layout));
  }

  useTemplate(template: DressedLayout): Promise<boolean> {
    const { newId, inside } = this.#studio;
    return this.#withFonts(layoutFonts(template), () =>
      this.#edits.layOut((project) =>
        withTemplate(project, (bare) => applyLayout(bare, template, newId, { inside }), this.#heightOf),
      ),
    );
  }

  /** Draws a texture and lays it behind everything; false when that can't be done. */
  async useTexture(texture: TextureDrawing): Promise<boolean> {
    const project = this.#studio.project();
    const designId = this.#studio.designId();
    const page = this.#studio.pageId();
    const { addAssetBytes } = this.#platform;
    if (!project || !designId || !addAssetBytes) return false;
    const store = async (): Promise<CollageMedia> => {
      const drawn = await drawTexture(texture, project);
      const { ref } = await addAssetBytes(designId, drawn.bytes, 'png', texture.name, { purpose: 'texture' });
      return textureMedium(ref, texture.name, drawn);
    };
    const use = (medium: CollageMedia): boolean =>
      this.#studio.pageId() === page && this.#studio.apply((now) => withTexture(now, medium));
    try {
      return (await this.#studio.work.whenHere(store(), use)) ?? false;
    } catch (failure) {
      this.#studio.note.set(`That texture could not be drawn: ${ipcMessage(failure)}`);
      return false;
    }
  }

  /** What is drawn in a font needs its face first. Nothing happens when another page shows by then. */
  async #withFonts(fonts: readonly string[], make: () => boolean): Promise<boolean> {
    const page = this.#studio.pageId();
    const engine = this.#studio.engine();
    if (!engine) return false;
    const isDone = await this.#studio.work.whenHere(
      engine.fontsReady(fonts),
      () => this.#studio.pageId() === page && make(),
    );
    return isDone ?? false;
  }

  /** A text with its box as tall as its words. */
  #fitted<Item extends TextItem | ShapeItem>(item: Item): Item {
    if (item.kind !== 'text') return item;
    return { ...item, ...fittedText<TextItem, object>(item, { text: item.text }, this.#heightOf) };
  }

  #add(make: (project: CollageProject, id: string) => CollageItem | null): boolean {
    return this.#choosing((project, newId) => {
      const item = make(project, newId());
      return item && { project: { ...project, items: [...project.items, item] }, id: item.id };
    });
  }

  /** Makes a change that answers what it made; that is chosen then. */
  #choosing(
    make: (project: CollageProject, newId: () => string) => { project: CollageProject; id: string } | null,
  ): boolean {
    let id = '';
    const isDone = this.#studio.apply((project) => {
      const made = make(project, this.#studio.newId);
      id = made?.id ?? '';
      return made?.project ?? project;
    });
    if (isDone) this.#studio.select([id]);
    return isDone;
  }
}
