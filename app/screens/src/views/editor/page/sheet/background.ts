import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import { mongoObjectId, pageSize } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

export interface BackgroundLook {
  /** The page's colour, which shows round the picture and through it. */
  colour?: string;
  /** 0 to 1. */
  opacity?: number;
  blend?: string;
}

export interface PageBackground extends Required<Pick<BackgroundLook, 'opacity' | 'blend'>> {
  color: string | null;
  /** The address of the picture behind the page. */
  image: string | null;
}

const NONE: PageBackground = { color: null, image: null, opacity: 1, blend: 'source-over' };

const pictureBehind = (page: OpenPage): FabricImage | undefined =>
  page.canvas?.backgroundImage as FabricImage | undefined;

/** In the middle of the page, as large as its mode says. */
function layBehind(
  picture: FabricImage,
  page: { width: number; height: number },
  mode: 'fit' | 'fill',
): void {
  const shares = [page.width / picture.width, page.height / picture.height];
  const scale = mode === 'fit' ? Math.min(...shares) : Math.max(...shares);
  picture.set({
    originX: 'left',
    originY: 'top',
    scaleX: scale,
    scaleY: scale,
    left: (page.width - picture.width * scale) / 2,
    top: (page.height - picture.height * scale) / 2,
  });
}

/** What lies behind all elements of the page. */
@Injectable({ providedIn: 'root' })
export class PageBackgrounds implements PagePart {
  readonly #page = inject(OpenPage);

  readonly background: WritableSignal<PageBackground> = signal(NONE);

  shown(): void {
    this.readBackground();
  }

  readBackground(): void {
    const { canvas } = this.#page;
    if (!canvas) return this.background.set(NONE);
    const picture = pictureBehind(this.#page);
    this.background.set({
      color: typeof canvas.backgroundColor === 'string' ? canvas.backgroundColor || null : null,
      image: picture?.getSrc() || null,
      opacity: picture?.opacity ?? 1,
      blend: picture?.globalCompositeOperation || 'source-over',
    });
  }

  setBackgroundColor(colour: string, how?: Ending): void {
    if (!this.#page.canvas) return;
    this.#page.canvas.backgroundColor = colour;
    this.afterBackground(how);
  }

  /** Puts a picture behind the page, filling it or lying wholly in it; false when it can't be loaded. */
  async setBackgroundImage(
    url: string,
    mode: 'fit' | 'fill' = 'fill',
    { colour, opacity = 1, blend }: BackgroundLook = {},
  ): Promise<boolean> {
    const load = FabricImage.fromURL(url, { crossOrigin: 'anonymous' }).catch(() => null);
    const isThere = await this.#page.whenHere(load, (picture) => {
      const { canvas } = this.#page;
      if (!picture?.width || !canvas) return false;
      layBehind(picture, pageSize(canvas), mode);
      picture.set({
        qtvElementType: 'image',
        qtvElementId: mongoObjectId(),
        opacity: clamp(opacity, 0, 1),
        globalCompositeOperation: (blend || 'source-over') as GlobalCompositeOperation,
      });
      canvas.backgroundImage = picture;
      if (colour) canvas.backgroundColor = colour;
      this.afterBackground();
      return true;
    });
    return isThere ?? false;
  }

  setBackgroundLook({ opacity, blend }: BackgroundLook, how?: Ending): void {
    const picture = pictureBehind(this.#page);
    if (!picture) return;
    if (opacity !== undefined) picture.set({ opacity: clamp(opacity, 0, 1) });
    if (blend !== undefined)
      picture.set({ globalCompositeOperation: (blend || 'source-over') as GlobalCompositeOperation });
    picture.set({ dirty: true });
    this.afterBackground(how);
  }

  removeBackgroundImage(): void {
    if (!this.#page.canvas || !pictureBehind(this.#page)) return;
    this.#page.canvas.backgroundImage = undefined;
    this.afterBackground();
  }

  /** Ends every change of the background. */
  afterBackground(how?: Ending): void {
    this.#page.canvas?.requestRenderAll();
    this.#page.canvas?.qtvDataChanged();
    this.#page.dirty.set(true);
    this.readBackground();
    if (!how?.live) this.#page.commit();
  }

  restored(): void {
    this.readBackground();
  }
}
