import { decodedPicture } from '../decoded-pictures.ts';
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
  private animInterval?: ReturnType<typeof setInterval>;

  constructor(sheet: HTMLImageElement, options: SpriteOptions = {}) {
    const width = options.spriteWidth || sheet.naturalWidth;
    const height = options.spriteHeight || sheet.naturalHeight;
    super(sheet, { ...options, width, height });
    Object.assign(this, { spriteWidth: width, spriteHeight: height });
    this.frameTime = Number(options.frameTime) || FRAME_TIME;
  }

  /** Frames on the sheet; the last one may be cut off. */
  get frameCount(): number {
    const { naturalWidth } = this.getElement() as HTMLImageElement;
    return this.spriteWidth > 0 ? Math.ceil(naturalWidth / this.spriteWidth) : 0;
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

  override _render(context: CanvasRenderingContext2D): void {
    const sheet = this.getElement() as HTMLImageElement;
    const left = this.spriteIndex * this.spriteWidth;
    const width = Math.min(this.spriteWidth, sheet.naturalWidth - left);
    if (!(width > 0) || !sheet.naturalHeight) return;
    const height = Math.min(this.spriteHeight, sheet.naturalHeight);
    context.drawImage(sheet, left, 0, width, height, -this.width / 2, -this.height / 2, width, height);
  }

  /** The sprite of an animated picture's record. One whose sheet can't be had shows the still picture. */
  static override async fromObject(stored: object): Promise<Sprite> {
    const record = stored as ElementRecord;
    const { type: _, src, spriteSrc, filters: _filters, resizeFilter: _resize, ...values } = record;
    const [frames, alive] = await Promise.all([
      loadFrames(record, spriteSrc, src),
      util.enlivenObjectEnlivables<object>(values),
    ]);
    return new Sprite(frames.sheet, {
      ...values,
      ...alive,
      spriteSrc,
      frameTime: Number(record.qtvFrameTime),
      ...frames.size,
    });
  }
}

async function loadFrames(record: ElementRecord, sheetAddress: unknown, stillAddress: unknown) {
  const picture = (address: unknown) =>
    address ? decodedPicture(String(address), 'anonymous').catch(() => undefined) : undefined;
  const sheet = await picture(sheetAddress);
  const size = { spriteWidth: Number(record.width), spriteHeight: Number(record.height) };
  return sheet ? { sheet, size } : { sheet: (await picture(stillAddress)) ?? new Image(), size: {} };
}
