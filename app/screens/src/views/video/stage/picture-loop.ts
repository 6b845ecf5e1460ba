import type { Size } from '@vantelle/design-format';

/** Draws one moment after the other, always the newest: those that were asked for meanwhile are left out. */
export class PictureLoop<Moment> {
  readonly #draw: (moment: Moment) => Promise<void>;
  #wanted: Moment | null = null;
  #isDrawing = false;

  constructor(draw: (moment: Moment) => Promise<void>) {
    this.#draw = draw;
  }

  async request(moment: Moment): Promise<void> {
    this.#wanted = moment;
    if (this.#isDrawing) return;
    this.#isDrawing = true;
    for (let next = this.#take(); next !== null; next = this.#take()) await this.#draw(next);
    this.#isDrawing = false;
  }

  #take(): Moment | null {
    const moment = this.#wanted;
    this.#wanted = null;
    return moment;
  }
}

/** Gives a canvas another size. What it shows stays, stretched, until it is drawn anew. */
export function resizeCanvas(canvas: HTMLCanvasElement, { width, height }: Size): void {
  if (canvas.width === width && canvas.height === height) return;
  const before = new OffscreenCanvas(Math.max(1, canvas.width), Math.max(1, canvas.height));
  if (canvas.width && canvas.height) before.getContext('2d')?.drawImage(canvas, 0, 0);
  Object.assign(canvas, { width, height });
  canvas.getContext('2d')?.drawImage(before, 0, 0, width, height);
}
