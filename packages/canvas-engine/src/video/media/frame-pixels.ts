import type { Context2D } from '../host.ts';

/** Whether the page's own memory holds a frame; the others lie on the graphics card, which draws them best. */
const isInMemory = ({ format, displayWidth, displayHeight, visibleRect }: VideoFrame): boolean =>
  format !== null &&
  format.startsWith('I4') &&
  displayWidth === visibleRect?.width &&
  displayHeight === visibleRect.height;

/** Whether a frame is lighter than the paper white of other pictures can be, as phones film. */
const isHdr = ({ colorSpace }: VideoFrame): boolean => /^(?:hlg|pq)$/.test(colorSpace.transfer ?? '');

/** How much of its own light a frame gets once more. White lies near 222 then and a middle grey at 133. */
const MORE_LIGHT = 0.7;

/** The browser keeps half of the light for the sun and lamps, which makes everything else dull. */
function lighten(g: Context2D): void {
  const { width, height } = g.canvas;
  g.save();
  g.globalCompositeOperation = 'screen';
  g.globalAlpha = MORE_LIGHT;
  g.drawImage(g.canvas, 0, 0, width, height);
  g.restore();
}

/**
 * The pixels of a clip's frames, on a canvas that is kept. Without a graphics card, a canvas that draws a frame by itself
 * takes new memory for it each time, which lasts many times longer than making the pixels.
 */
export class FramePixels {
  #pixels?: ImageData;
  #canvas?: Context2D | null;
  #last?: VideoFrame;

  /** What draws a frame: this canvas, or the frame itself. */
  async of(frame: VideoFrame): Promise<CanvasImageSource> {
    const isNear = isInMemory(frame);
    if (!isNear && !isHdr(frame)) return frame;
    if (this.#last === frame) return this.#canvas?.canvas ?? frame;
    const { displayWidth: width, displayHeight: height } = frame;
    if (this.#canvas?.canvas.width !== width || this.#canvas.canvas.height !== height) {
      this.#pixels = isNear ? new ImageData(width, height) : undefined;
      this.#canvas = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: isNear });
    }
    if (this.#pixels) {
      await frame.copyTo(this.#pixels.data, { format: 'RGBA', colorSpace: 'srgb' });
      this.#canvas?.putImageData(this.#pixels, 0, 0);
    } else this.#canvas?.drawImage(frame, 0, 0, width, height);
    if (this.#canvas && isHdr(frame)) lighten(this.#canvas);
    this.#last = frame;
    return this.#canvas?.canvas ?? frame;
  }
}
