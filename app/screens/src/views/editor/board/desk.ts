import type { Place } from './board.ts';

/** A box in screen pixels. */
interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** What lies under one place of the window comes to lie under the other. */
export interface Anchor {
  from: Place;
  to: Place;
}

/** Air round a page that fits on the board. A fitted page has more, of which the rulers may take their part. */
const AIR = 22;
/** Room round a larger one, as a share of the board: every part of it can come to the middle. */
const ROOM = 0.4;
/** How much more than shows the canvas holds on each side of a board that scrolls: scrolling seldom needs other parts. */
const SPARE = 0.25;

const middleOf = ({ left, top, width, height }: Box): Place => ({ x: left + width / 2, y: top + height / 2 });

/** Which share of a length lies before a place; the middle of one that has no length yet. */
const shareOf = (place: number, start: number, length: number): number =>
  length ? (place - start) / length : 0.5;

const holds = (outer: Box, inner: Box): boolean =>
  outer.left <= inner.left &&
  outer.top <= inner.top &&
  outer.left + outer.width >= inner.left + inner.width &&
  outer.top + outer.height >= inner.top + inner.height;

/** Where the page lies on the board, and which part of it the canvas has to hold. */
export class Desk {
  readonly #stage: HTMLElement;
  readonly #desk: HTMLElement;
  readonly #page: HTMLElement;
  #layout = '';
  /** The middle of the board when the page was laid there, from the board's corner: a panel may have moved that. */
  #middle: Place | null = null;
  #held: Box | null = null;

  /** `stage` scrolls; its one child is the desk, whose one child is the page. */
  constructor(stage: HTMLElement) {
    this.#stage = stage;
    this.#desk = stage.firstElementChild as HTMLElement;
    this.#page = this.#desk.firstElementChild as HTMLElement;
  }

  /**
   * Lays a page of this size on the board; false when it lies there already. Without an anchor, what was in the middle
   * stays there.
   */
  lay(width: number, height: number, anchor: Anchor | null): boolean {
    const board = this.#stage.getBoundingClientRect();
    // A page that was made to fit may be larger by a rounding.
    const fits = width + 2 * AIR < board.width + 1 && height + 2 * AIR < board.height + 1;
    const above = fits ? (board.height - height) / 2 : board.height * ROOM;
    const beside = fits ? (board.width - width) / 2 : board.width * ROOM;
    // Whole pixels, or the edges of the page would be soft.
    const padding = `${Math.floor(above)}px ${Math.floor(beside)}px`;
    const layout = `${padding} ${width} ${height}`;
    if (layout === this.#layout) {
      if (anchor) this.#stage.scrollBy(anchor.from.x - anchor.to.x, anchor.from.y - anchor.to.y);
      return false;
    }
    const before = this.#page.getBoundingClientRect();
    this.#desk.style.padding = padding;
    Object.assign(this.#page.style, { width: `${width}px`, height: `${height}px` });
    const middle = middleOf(board);
    const { x, y } = this.#middle ?? { x: board.width / 2, y: board.height / 2 };
    this.#bring(before, anchor ?? { from: { x: board.left + x, y: board.top + y }, to: middle });
    this.#layout = layout;
    this.#middle = { x: board.width / 2, y: board.height / 2 };
    return true;
  }

  #bring(before: Box, { from, to }: Anchor): void {
    const after = this.#page.getBoundingClientRect();
    const x = after.left + shareOf(from.x, before.left, before.width) * after.width;
    const y = after.top + shareOf(from.y, before.top, before.height) * after.height;
    this.#stage.scrollBy(x - to.x, y - to.y);
  }

  /** Whether places above and below what shows can be scrolled to. */
  get scrolls(): boolean {
    return this.#stage.scrollHeight > this.#stage.clientHeight;
  }

  /** Whether the canvas still holds all that the board shows. */
  isHeld(): boolean {
    return this.#held !== null && holds(this.#held, this.#shown());
  }

  /** The part that the canvas has to hold from now on, measured from the page's corner. */
  hold(): Box {
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = this.#stage;
    const { left, top, width, height } = this.#shown();
    const beside = scrollWidth > clientWidth ? Math.ceil(width * SPARE) : 0;
    const above = scrollHeight > clientHeight ? Math.ceil(height * SPARE) : 0;
    this.#held = {
      left: left - beside,
      top: top - above,
      width: width + 2 * beside,
      height: height + 2 * above,
    };
    return this.#held;
  }

  /** What the board shows, measured from the page's corner. */
  #shown(): Box {
    const page = this.#page.getBoundingClientRect();
    const { left, top, width, height } = this.#stage.getBoundingClientRect();
    return { left: left - page.left, top: top - page.top, width, height };
  }
}
