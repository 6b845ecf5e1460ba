import type { SceneCanvas } from '../contracts.ts';
import { type Layers, showsAll } from './kept-layers.ts';
import { pageSize } from '../maths.ts';

type Context = CanvasRenderingContext2D;

/** Milliseconds: views that follow each other sooner belong to one movement. */
const REST = 200;
/** A picture that is enlarged or reduced more than this would look like another page. */
const MOST = 2;

/**
 * While somebody zooms, the last picture of the whole page is shown larger or smaller, and the page itself again when the
 * zoom rests. A single step, or one that brings parts into sight that the picture lacks, draws the page at once.
 */
export class ZoomFrames {
  readonly #canvas: SceneCanvas;
  #view = '';
  #moved = -Infinity;
  #rest?: ReturnType<typeof setTimeout>;

  constructor(canvas: SceneCanvas) {
    this.#canvas = canvas;
  }

  /** Whether the next frame can do with the picture. */
  canShow(layers: Layers): boolean {
    const isMoving = this.#view !== this.#viewNow() && performance.now() - this.#moved < REST;
    return isMoving && showsAll(layers, this.#canvas) && this.#isCovered(layers);
  }

  /** Shows the picture where the page is now. */
  show(context: Context, { ground }: Layers): void {
    context.save();
    context.setTransform(context.getTransform().multiply(ground.place.inverse()));
    context.drawImage(ground.picture, 0, 0);
    context.restore();
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.#canvas.requestRenderAll(), REST);
  }

  /** Notes what a frame has shown. */
  end(): void {
    const view = this.#viewNow();
    if (view !== this.#view) this.#moved = performance.now();
    this.#view = view;
  }

  #viewNow(): string {
    return this.#canvas.viewportTransform.join();
  }

  /** Whether the picture holds all of the page that the canvas shows now, and not too coarsely. */
  #isCovered({ ground: { picture, place } }: Layers): boolean {
    const { width, height } = pageSize(this.#canvas);
    const { tl, br } = this.#canvas.vptCoords;
    const scale = (this.#canvas.getZoom() * this.#canvas.getRetinaScaling()) / place.a;
    const from = place.transformPoint({ x: Math.max(0, tl.x), y: Math.max(0, tl.y) });
    const to = place.transformPoint({ x: Math.min(width, br.x), y: Math.min(height, br.y) });
    const isWithin = from.x > -1 && from.y > -1 && to.x < picture.width + 1 && to.y < picture.height + 1;
    return isWithin && scale < MOST && scale > 1 / MOST;
  }
}
