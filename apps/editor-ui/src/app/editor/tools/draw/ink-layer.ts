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
  readonly canvas: SceneCanvas;
  readonly #box = document.createElement('div');
  readonly #settled: CanvasRenderingContext2D;
  readonly #end: CanvasRenderingContext2D;
  #looks!: InkLooks;

  private constructor(canvas: SceneCanvas) {
    this.canvas = canvas;
    Object.assign(this.#box.style, { position: 'absolute', inset: '0', pointerEvents: 'none' });
    [this.#settled, this.#end] = [this.#makeContext(), this.#makeContext()];
  }

  /** Gets a layer ready: making one takes longer than a press may. */
  static prepare(canvas: SceneCanvas): void {
    if (spare?.canvas !== canvas) spare = new InkLayer(canvas);
    spare.#fit();
    // Browsers make room for a canvas when it is first drawn on.
    for (const context of [spare.#settled, spare.#end]) context.fillRect(0, 0, 1, 1);
  }

  static show(canvas: SceneCanvas, looks: InkLooks): InkLayer {
    const layer = spare?.canvas === canvas ? spare : new InkLayer(canvas);
    spare = null;
    layer.#start(looks);
    return layer;
  }

  #makeContext(): CanvasRenderingContext2D {
    const element = document.createElement('canvas');
    Object.assign(element.style, { position: 'absolute', left: '0', top: '0' });
    this.#box.append(element);
    return element.getContext('2d')!;
  }

  /** Brings the layer to the canvas's size. */
  #fit(): void {
    const { width, height, style } = this.canvas.upperCanvasEl;
    for (const { canvas } of [this.#settled, this.#end]) {
      if (canvas.width !== width) canvas.width = width;
      if (canvas.height !== height) canvas.height = height;
      Object.assign(canvas.style, { width: style.width, height: style.height });
    }
  }

  #start(looks: InkLooks): void {
    this.#looks = looks;
    this.#fit();
    Object.assign(this.#box.style, { opacity: String(looks.opacity), mixBlendMode: looks.blend });
    for (const context of [this.#settled, this.#end]) this.#aim(context);
    this.canvas.wrapperEl.append(this.#box);
  }

  /** Empties a context and lets it draw in pixels of the page. */
  #aim(context: CanvasRenderingContext2D): void {
    context.reset();
    const density = this.canvas.getRetinaScaling();
    context.scale(density, density);
    context.transform(...this.canvas.viewportTransform);
    // The page shows nothing that sticks out of it.
    const page = pageSize(this.canvas);
    context.beginPath();
    context.rect(0, 0, page.width, page.height);
    context.clip();
  }

  /** Adds what has become final, and shows the end in place of the one before. */
  draw(settled: Path2D | null, end: Path2D, lineWidth: number): void {
    if (settled) paintInk(this.#settled, settled, lineWidth, this.#looks);
    const { width, height } = this.#end.canvas;
    this.#end.save();
    this.#end.resetTransform();
    this.#end.clearRect(0, 0, width, height);
    this.#end.restore();
    paintInk(this.#end, end, lineWidth, this.#looks);
  }

  remove(): void {
    this.#box.remove();
    keep(this);
  }

  /** Leaves the page once the canvas has drawn the finished stroke. */
  removeWithNextDrawing(): void {
    this.canvas.once('after:render', () => this.remove());
  }
}

/** Paints a piece of a stroke with its copies; 0 for the width of the line fills it. */
export function paintInk(
  context: CanvasRenderingContext2D,
  path: Path2D,
  lineWidth: number,
  { colour, cap, copies }: InkLooks,
): void {
  const ink = { strokeStyle: colour, fillStyle: colour, lineCap: cap, lineJoin: 'round' };
  Object.assign(context, { ...ink, lineWidth });
  for (const copy of copies) {
    context.save();
    context.transform(...copy);
    if (lineWidth) context.stroke(path);
    else context.fill(path);
    context.restore();
  }
}

/** A layer that nobody draws on now. */
let spare: InkLayer | null = null;

function keep(layer: InkLayer): void {
  spare = layer;
}
