/** Draws with the next picture of the screen, once, however often it is asked to. */
export class FrameLoop {
  readonly #draw: () => void;
  #booked = 0;

  constructor(draw: () => void) {
    this.#draw = draw;
  }

  request(): void {
    this.#booked ||= requestAnimationFrame(() => {
      this.#booked = 0;
      this.#draw();
    });
  }

  stop(): void {
    cancelAnimationFrame(this.#booked);
    this.#booked = 0;
  }
}
