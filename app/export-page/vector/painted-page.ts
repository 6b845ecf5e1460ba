import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { holding } from '@vantelle/canvas-engine/scene';
import { surfaceOf } from '../svg/picture-files.ts';
import { type Box, boxOf } from '../svg/stand-ins.ts';

/** What a part of a page changed there. */
export interface Painted {
  /** Where, in page units. */
  box: Box;
  /** The page as it looks with the part; without any strength where the part changed nothing. */
  pixels: ImageData;
  /** The colour that lay below all that changed, as a colour of CSS; nothing where there were several. */
  ground: string | undefined;
}

const numbersOf = ({ data }: ImageData): Uint32Array => new Uint32Array(data.buffer);

/** A pixel's colour without its strength. */
const COLOUR = 0xffffff;

/** Clears what didn't change, and tells the one colour that lay below the rest. */
function compare(before: ImageData, after: ImageData): string | undefined {
  const old = numbersOf(before);
  const now = numbersOf(after);
  const first = old.findIndex((pixel, at) => pixel !== now[at]);
  let isOneColour = first >= 0;
  for (let at = 0; at < now.length; at++)
    if (old[at] === now[at]) now[at]! &= COLOUR;
    else isOneColour &&= old[at] === old[first];
  return isOneColour ? `rgb(${before.data.slice(4 * first, 4 * first + 3).join(', ')})` : undefined;
}

/** A page that is painted part after part, as the canvas does, with so many pixels for each page unit. */
export class PaintedPage {
  readonly #page: SceneCanvas;
  readonly #scale: number;
  readonly #surface: CanvasRenderingContext2D;

  constructor(page: SceneCanvas, scale: number) {
    this.#page = page;
    this.#scale = scale;
    const width = page.qtv_canvas_width!;
    const height = page.qtv_canvas_height!;
    this.#surface = surfaceOf(Math.ceil(width * scale), Math.ceil(height * scale));
    for (const colour of ['#ffffff', page.backgroundColor]) {
      if (typeof colour !== 'string' || !colour) continue;
      this.#surface.fillStyle = colour;
      this.#surface.fillRect(0, 0, this.#surface.canvas.width, this.#surface.canvas.height);
    }
  }

  paint(part: SceneObject): void {
    const { width, height } = this.#surface.canvas;
    const view = [this.#scale, 0, 0, this.#scale, 0, 0];
    const size = { width, height, viewportTransform: view, enableRetinaScaling: false };
    holding(this.#page, size, () => {
      this.#page.calcViewportBoundaries();
      this.#surface.save();
      this.#surface.setTransform(this.#scale, 0, 0, this.#scale, 0, 0);
      this.#page._renderObjects(this.#surface, [part]);
      this.#surface.restore();
    });
    this.#page.calcViewportBoundaries();
  }

  /** Paints a part, and tells what that changed; nothing where it can't be seen. */
  paintSeen(part: SceneObject): Painted | undefined {
    const { left, top, width, height } = boxOf(part, this.#page, 0);
    const x = Math.floor(left * this.#scale);
    const y = Math.floor(top * this.#scale);
    const across = Math.ceil(width * this.#scale) + 1;
    const down = Math.ceil(height * this.#scale) + 1;
    const read = (): ImageData => this.#surface.getImageData(x, y, across, down);
    const before = read();
    this.paint(part);
    const pixels = read();
    const ground = compare(before, pixels);
    const unit = 1 / this.#scale;
    const box = { left: x * unit, top: y * unit, width: across * unit, height: down * unit };
    const isSeen = numbersOf(pixels).some((pixel) => pixel > COLOUR);
    return isSeen ? { box, pixels, ground } : undefined;
  }
}
