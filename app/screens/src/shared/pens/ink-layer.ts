import type { Matrix } from '@vantelle/design-format/ink/symmetry';

/** What is drawn on: a page on its board, or the picture of a video. Its values are read anew each time. */
export interface InkGround {
  /** The ink lies over it, in the same frame and as large. */
  readonly canvas: HTMLCanvasElement;
  /** The canvas's pixels in one pixel of the screen. */
  readonly density: number;
  /** How what is drawn on lies in its frame, in pixels of the screen. */
  readonly view: Matrix;
  /** Its own size: nothing shows beyond that. */
  readonly size: { width: number; height: number };
  /** Calls back when the canvas has been drawn anew. */
  whenDrawn(tell: () => void): void;
}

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
  #ground: InkGround;
  readonly #box = document.createElement('div');
  readonly #settled: CanvasRenderingContext2D;
  readonly #end: CanvasRenderingContext2D;
  #looks!: InkLooks;

  private constructor(ground: InkGround) {
    this.#ground = ground;
    Object.assign(this.#box.style, { position: 'absolute', inset: '0', pointerEvents: 'none' });
    [this.#settled, this.#end] = [this.#makeContext(), this.#makeContext()];
  }

  /** Gets a layer ready: making one takes longer than a press may. */
  static prepare(ground: InkGround): void {
    spare = InkLayer.#over(ground);
    spare.#fit();
    // Browsers make room for a canvas when it is first drawn on.
    for (const context of [spare.#settled, spare.#end]) context.fillRect(0, 0, 1, 1);
  }

  static show(ground: InkGround, looks: InkLooks): InkLayer {
    const layer = InkLayer.#over(ground);
    spare = null;
    layer.#start(looks);
    return layer;
  }

  /** The layer that is ready, if it lies over the same canvas. */
  static #over(ground: InkGround): InkLayer {
    if (!spare || spare.#ground.canvas !== ground.canvas) return new InkLayer(ground);
    spare.#ground = ground;
    return spare;
  }

  #makeContext(): CanvasRenderingContext2D {
    const element = document.createElement('canvas');
    Object.assign(element.style, { position: 'absolute', left: '0', top: '0' });
    this.#box.append(element);
    return element.getContext('2d')!;
  }

  /** Brings the layer to the ground's size. */
  #fit(): void {
    const { width, height, style } = this.#ground.canvas;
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
    this.#ground.canvas.parentElement!.append(this.#box);
  }

  /** Empties a context and lets it draw in pixels of what lies below. */
  #aim(context: CanvasRenderingContext2D): void {
    context.reset();
    const { density, view, size } = this.#ground;
    context.scale(density, density);
    context.transform(...view);
    context.beginPath();
    context.rect(0, 0, size.width, size.height);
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

  /** Goes once the finished stroke shows below it. */
  removeWithNextDrawing(): void {
    this.#ground.whenDrawn(() => this.remove());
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
