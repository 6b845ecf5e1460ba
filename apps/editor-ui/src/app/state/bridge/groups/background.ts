import { signal, type WritableSignal } from '@angular/core';
import { mongoObjectId, pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { FabricImage } from '@vantelle/canvas-engine/scene';
import { clamp } from '../../../ui/rounding.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';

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

/** What lies behind all elements of the page. */
export interface Backgrounds {
  background: WritableSignal<PageBackground>;
  readBackground(): void;
  setBackgroundColor(colour: string, commit?: boolean): void;
  /** Puts a picture behind the page, filling it or lying wholly in it; false when it can't be loaded. */
  setBackgroundImage(url: string, mode?: 'fit' | 'fill', look?: BackgroundLook): Promise<boolean>;
  setBackgroundLook(look: BackgroundLook, commit?: boolean): void;
  removeBackgroundImage(): void;
  /** Ends every change of the background. */
  afterBackground(commit?: boolean): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends Backgrounds {}
}

const NONE: PageBackground = { color: null, image: null, opacity: 1, blend: 'source-over' };

const pictureBehind = (bridge: CanvasBridge): FabricImage | undefined =>
  bridge.canvas?.backgroundImage as FabricImage | undefined;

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

const operations: Omit<Backgrounds, 'background'> & ThisType<CanvasBridge> = {
  readBackground() {
    const { canvas } = this;
    if (!canvas) return this.background.set(NONE);
    const picture = pictureBehind(this);
    this.background.set({
      color: typeof canvas.backgroundColor === 'string' ? canvas.backgroundColor || null : null,
      image: picture?.getSrc() || null,
      opacity: picture?.opacity ?? 1,
      blend: picture?.globalCompositeOperation || 'source-over',
    });
  },
  setBackgroundColor(colour, commit = true) {
    if (!this.canvas) return;
    this.canvas.backgroundColor = colour;
    this.afterBackground(commit);
  },
  async setBackgroundImage(url, mode = 'fill', { colour, opacity = 1, blend } = {}) {
    const load = FabricImage.fromURL(url, { crossOrigin: 'anonymous' }).catch(() => null);
    const isThere = await this.whenHere(load, (picture) => {
      const { canvas } = this;
      if (!picture?.width || !canvas) return false;
      layBehind(picture, pageSize(canvas), mode);
      (picture as unknown as SceneObject).set({ qtvElementType: 'image', qtvElementId: mongoObjectId() });
      picture.set({
        opacity: clamp(opacity, 0, 1),
        globalCompositeOperation: (blend || 'source-over') as GlobalCompositeOperation,
      });
      canvas.backgroundImage = picture;
      if (colour) canvas.backgroundColor = colour;
      this.afterBackground();
      return true;
    });
    return isThere ?? false;
  },
  setBackgroundLook({ opacity, blend }, commit = true) {
    const picture = pictureBehind(this);
    if (!picture) return;
    if (opacity !== undefined) picture.set({ opacity: clamp(opacity, 0, 1) });
    if (blend !== undefined)
      picture.set({ globalCompositeOperation: (blend || 'source-over') as GlobalCompositeOperation });
    picture.set({ dirty: true });
    this.afterBackground(commit);
  },
  removeBackgroundImage() {
    if (!this.canvas || !pictureBehind(this)) return;
    this.canvas.backgroundImage = undefined;
    this.afterBackground();
  },
  afterBackground(commit = true) {
    this.canvas?.requestRenderAll();
    this.canvas?.qtvDataChanged();
    this.dirty.set(true);
    this.readBackground();
    if (commit) this.commit();
  },
};

export const backgrounds: BridgeGroup = {
  install: (bridge) => {
    Object.assign(bridge, operations, { background: signal(NONE) });
    bridge.onPageShown(() => bridge.readBackground());
  },
  restored: (bridge) => bridge.readBackground(),
};
