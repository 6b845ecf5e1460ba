import { pageSize, type SceneCanvas } from '@vantelle/canvas-engine';
import type { Matrix } from './symmetry.ts';

export interface InkLooks {
  colour: string;
  opacity: number;
  blend: string;
  cap: CanvasLineCap;
  /** One for each copy of the stroke. */
  copies: readonly Matrix[];
}

/**
 * Shows a stroke over the page while it is drawn, without drawing the page. What is final lies on one canvas, the end
 * that still changes on another; both are as translucent together as the stroke will be.
 */
export class InkLayer {
  readonly #canvas: SceneCanvas;
  readonly #looks: InkLooks;
  readonly #box = document.createElement('div');
  readonly #settled: CanvasRenderingContext2D;
  readonly #end: CanvasRenderingContext2D;

  constructor(canvas: SceneCanvas, looks: InkLooks) {
    this.#canvas = canvas;
    this.#looks = looks;
    Object.assign(this.#box.style, {
      ...{ position: 'absolute', inset: '0', pointerEvents: 'none' },
      ...{ opacity: String(looks.opacity), mixBlendMode: looks.blend },
    });
    [this.#settled, this.#end] = [this.#makeContext(), this.#makeContext()];
    canvas.wrapperEl.append(this.#box);
  }

  #makeContext(): CanvasRenderingContext2D {
    const { width, height, style } = this.#canvas.upperCanvasEl;
    const element = Object.assign(document.createElement('canvas'), { width, height });
    Object.assign(element.style, {
      ...{ position: 'absolute', left: '0', top: '0' },
      ...{ width: style.width, height: style.height },
    });
    this.#box.append(element);
    const context = element.getContext('2d')!;
    this.#aim(context);
    // The page shows nothing that sticks out of it.
    const page = pageSize(this.#canvas);
    context.beginPath();
    context.rect(0, 0, page.width, page.height);
    context.clip();
    return context;
  }

  /** From pixels of the page to those of the canvas. */
  #aim(context: CanvasRenderingContext2D): void {
    const density = this.#canvas.getRetinaScaling();
    context.setTransform(...this.#canvas.viewportTransform);
    context.setTransform(new DOMMatrix([density, 0, 0, density, 0, 0]).multiply(context.getTransform()));
  }

  /** Adds what has become final, and shows the end in place of the one before. */
  show(settled: Path2D | null, end: Path2D, lineWidth: number): void {
    if (settled) this.#draw(this.#settled, settled, lineWidth);
    const { width, height } = this.#end.canvas;
    this.#end.save();
    this.#end.resetTransform();
    this.#end.clearRect(0, 0, width, height);
    this.#end.restore();
    this.#draw(this.#end, end, lineWidth);
  }

  #draw(context: CanvasRenderingContext2D, path: Path2D, lineWidth: number): void {
    const { colour, cap, copies } = this.#looks;
    Object.assign(context, {
      strokeStyle: colour,
      fillStyle: colour,
      lineWidth,
      lineCap: cap,
      lineJoin: 'round',
    });
    for (const copy of copies) {
      context.save();
      context.transform(...copy);
      if (lineWidth) context.stroke(path);
      else context.fill(path);
      context.restore();
    }
  }

  remove(): void {
    this.#box.remove();
  }

  /** Leaves the page once the canvas has drawn the finished stroke. */
  removeWithNextDrawing(): void {
    this.#canvas.once('after:render', () => this.remove());
  }
}
