import { decodedPicture } from '../pictures/decoded-pictures.ts';
import type { ElementRecord } from '../element-record.ts';
import { FabricImage, util } from '../scene.ts';

export interface SpriteOptions {
  /** The size of one frame on the sheet; a sheet without it is one frame. */
  spriteWidth?: number;
  spriteHeight?: number;
  /** Milliseconds that each frame shows. */
  frameTime?: number;
  [key: string]: unknown;
}

const FRAME_TIME = 100;

/** An animated picture that plays from a sheet with all its frames side by side. */
export class Sprite extends FabricImage {
  static override type = 'sprite';

  declare spriteWidth: number;
  declare spriteHeight: number;
  declare frameTime: number;
  /** The frame that shows, from 0. */
  spriteIndex = 0;
  /** Runs at each step, before the next frame shows. */
  onPlay?: () => void;
  private readonly sheet: HTMLImageElement;
  /** The frame that has been cut from the sheet. */
  private shownIndex?: number;
  private animInterval?: ReturnType<typeof setInterval>;

  constructor(sheet: HTMLImageElement, options: SpriteOptions = {}) {
    const width = options.spriteWidth || sheet.naturalWidth;
    const height = options.spriteHeight || sheet.naturalHeight;
    super(sheet, { width, height, ...options });
    this.sheet = sheet;
    Object.assign(this, { spriteWidth: width, spriteHeight: height });
    this.frameTime = Number(options.frameTime) || FRAME_TIME;
  }

  /** Frames on the sheet; the last one may be cut off. */
  get frameCount(): number {
    return this.spriteWidth > 0 ? Math.ceil(this.sheet.naturalWidth / this.spriteWidth) : 0;
  }

  /** Shows frame after frame, over and over. The canvas is drawn by whoever plays the design. */
  play(): void {
    clearInterval(this.animInterval);
    this.animInterval = setInterval(() => {
      this.onPlay?.();
      this.spriteIndex = (this.spriteIndex + 1) % Math.max(1, this.frameCount);
      this.set({ dirty: true });
    }, this.frameTime);
  }

  /** Goes back to the first frame and stays there. */
  stop(): void {
    clearInterval(this.animInterval);
    this.spriteIndex = 0;
    this.set({ dirty: true });
  }

  override dispose(): void {
    clearInterval(this.animInterval);
    super.dispose();
  }

  /** The frame is the picture's element, so that it is cropped and filtered as the still picture is on its page. */
  override _render(context: CanvasRenderingContext2D): void {
    if (this.spriteIndex >= this.frameCount || !this.spriteHeight) return;
    if (this.shownIndex !== this.spriteIndex) {
      const size = { width: this.spriteWidth, height: this.spriteHeight };
      const frame = Object.assign(document.createElement('canvas'), size);
      frame.getContext('2d')!.drawImage(this.sheet, -this.spriteIndex * this.spriteWidth, 0);
      this.setElement(frame, { width: this.width, height: this.height });
      this.shownIndex = this.spriteIndex;
    }
    super._render(context);
  }

  /** The sprite of an animated picture's record. One whose sheet can't be had shows the still picture. */
  static override async fromObject(stored: object): Promise<Sprite> {
    const record = stored as ElementRecord;
    const { type: _, src, spriteSrc, filters, resizeFilter: _resize, ...values } = record;
    const [frames, alive, filtered] = await Promise.all([
      loadFrames(record, spriteSrc, src),
      util.enlivenObjectEnlivables<object>(values),
      FabricImage.fromObject({ filters } as never),
    ]);
    const sprite = new Sprite(frames.sheet, {
      ...values,
      ...alive,
      spriteSrc,
      frameTime: Number(record.qtvFrameTime),
      ...frames.size,
    });
    // Only now, or the whole sheet would be filtered.
    sprite.filters = filtered.filters;
    return sprite;
  }
}

async function loadFrames(record: ElementRecord, sheetAddress: unknown, stillAddress: unknown) {
  const picture = (address: unknown) =>
    address ? decodedPicture(String(address), 'anonymous').catch(() => undefined) : undefined;
  const [sheet, still] = await Promise.all([picture(sheetAddress), picture(stillAddress)]);
  if (!sheet) return { sheet: still ?? new Image(), size: {} };
  // A cropped picture is smaller than its frames: only the still picture tells their size.
  const isFrame = stillAddress !== sheetAddress && still?.naturalHeight === sheet.naturalHeight;
  const size = isFrame
    ? { spriteWidth: still.naturalWidth }
    : { spriteWidth: Number(record.width), cropX: 0 };
  return { sheet, size };
}
