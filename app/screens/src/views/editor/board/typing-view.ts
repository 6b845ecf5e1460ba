import { DestroyRef, inject } from '@angular/core';
import { Point, type IText } from '@vantelle/canvas-engine/scene';
import { hasScreenKeyboard, isKeyboardUp } from '../../../controls/keys-and-pointer/screen-keyboard.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { OpenPage } from '../page/open-page.ts';
import { Board, type Place } from './board.ts';
import { TOOLBAR } from './floating-bars/on-stage.ts';

/** Air at each side of the text, in screen pixels. */
const AIR = 16;
/** Letters come no nearer than that. */
const LETTERS = 44;

/** The part of the board that is in sight below its toolbar and above the keyboard, in the window. */
function roomOn(stage: HTMLElement): DOMRect {
  const { left, top, right, bottom } = stage.getBoundingClientRect();
  const seen = window.visualViewport;
  const foot = seen ? seen.offsetTop + seen.height : innerHeight;
  const head = Math.max(top + TOOLBAR, seen?.offsetTop ?? 0);
  return new DOMRect(left, head, right - left, Math.max(1, Math.min(bottom, foot) - head));
}

/** The place of the cursor on the page. */
function cursorOf(text: IText): Place {
  const { left, top, width, height } = text.getCursorRenderingData();
  return new Point(left + width / 2, top + height / 2).transform(text.calcTransformMatrix());
}

/**
 * A screen keyboard takes half of a phone, and the page would be too small to read in the rest: while words are typed on
 * it, they are as wide as the board, with the cursor in sight. Afterwards the page lies as before.
 */
export class TypingView {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #store = inject(DesignStore);
  readonly #show: (zoom: number, from: Place, to: Place) => void;
  #text: IText | null = null;
  /** How the page lay before: its zoom, and where the middle of the text was in the window. */
  #before = { zoom: 1, middle: { x: 0, y: 0 } };
  /** The zoom that was chosen for the text. Who chooses another has that. */
  #zoom = 0;

  /** `show` lays the page at a zoom, with what lies under one place of the window under the other. */
  constructor(show: (zoom: number, from: Place, to: Place) => void) {
    this.#show = show;
    const follow = (): void => this.follow();
    window.visualViewport?.addEventListener('resize', follow);
    inject(DestroyRef).onDestroy(() => window.visualViewport?.removeEventListener('resize', follow));
  }

  begin(text: IText): void {
    if (!hasScreenKeyboard()) return;
    this.#text = text;
    this.#before = { zoom: this.#store.zoom(), middle: this.#board.toScreen(text.getCenterPoint()) };
    this.#bringNear(text);
    text.on('changed', this.#keepInSight);
    text.once('editing:exited', () => this.#end(text));
  }

  /** The board has another size, as when the keyboard comes. */
  follow(): void {
    if (!this.#text) return isKeyboardUp() ? this.#showChosen() : undefined;
    if (this.#store.zoom() === this.#zoom) this.#bringNear(this.#text);
  }

  /** Something is typed about an element, such as its size: that stays in sight. */
  #showChosen(): void {
    const stage = this.#board.stage();
    const chosen = this.#page.activeObject();
    if (!stage || !chosen) return;
    const room = roomOn(stage);
    const middle = { x: room.x + room.width / 2, y: room.y + room.height / 2 };
    const { y } = this.#board.toScreen(chosen.getCenterPoint());
    this.#show(this.#store.zoom(), { x: middle.x, y }, middle);
  }

  #end(text: IText): void {
    text.off('changed', this.#keepInSight);
    this.#text = null;
    const { zoom, middle } = this.#before;
    if (this.#store.zoom() === this.#zoom)
      this.#show(zoom, this.#board.toScreen(text.getCenterPoint()), middle);
  }

  #bringNear(text: IText): void {
    const stage = this.#board.stage();
    if (!stage) return;
    const room = roomOn(stage);
    const { left, top, width, height } = text.getBoundingRect();
    const filling = (room.width - 2 * AIR) / width;
    const readable = LETTERS / (text.fontSize * text.scaleY);
    const zoom = Math.min(filling, Math.max(readable, this.#store.zoom()));
    const isWhole = height * zoom <= room.height;
    const centre = { x: left + width / 2, y: isWhole ? top + height / 2 : cursorOf(text).y };
    const middle = { x: room.x + room.width / 2, y: room.y + room.height / 2 };
    this.#show(zoom, this.#board.toScreen(centre), middle);
    this.#zoom = this.#store.zoom();
    const { left: across, top: down } = text._calcTextareaPosition();
    Object.assign(text.hiddenTextarea!.style, { left: across, top: down });
  }

  readonly #keepInSight = (): void => {
    const stage = this.#board.stage();
    if (!stage || !this.#text) return;
    const room = roomOn(stage);
    const { y } = this.#board.toScreen(cursorOf(this.#text));
    if (y < room.top + AIR || y > room.bottom - AIR) stage.scrollBy(0, y - room.y - room.height / 2);
  };
}
