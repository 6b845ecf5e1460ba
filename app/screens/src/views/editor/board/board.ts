import { computed, inject, Injectable, signal } from '@angular/core';
import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../page/open-page.ts';
import { Choosing } from '../page/arranging/choosing.ts';
import { beginAtTop } from '../../../controls/keys-and-pointer/regions.ts';
import { Takers } from './takers.ts';

export interface Place {
  x: number;
  y: number;
}

/** A press that was taken: it gets the pointer until it is let go. */
export interface Drag {
  move?(event: PointerEvent): void;
  /** `event` is of type "pointercancel" when the system took the pointer away. */
  end?(event: PointerEvent): void;
}

/** Who takes a press before all things on the board. */
export const HAND_PLACE = -2;
export const TOOL_PLACE = -1;

/** How long a passing note stays. */
const NOTE_MS = 6000;

/** What the board lends to whatever lies on it: its boxes, the way from the page to the screen, and the pointer. */
@Injectable({ providedIn: 'root' })
export class Board {
  readonly #page = inject(OpenPage);
  readonly #choosing = inject(Choosing);
  readonly #note = signal('');
  #noteTimer: ReturnType<typeof setTimeout> | undefined;

  readonly #stage = signal<HTMLElement | null>(null);
  #drag: Drag | null = null;
  /** The pointer that drags. */
  #pointer = 0;
  /** What that is: "mouse", "pen" or "touch". */
  #kind = '';

  /** The scrolling box in which the page lies; null while there is no board. */
  readonly stage = this.#stage.asReadonly();
  /** The passing note over the board, empty for none. */
  readonly note = this.#note.asReadonly();

  /** Presses, before the canvas hears of them. Things on the board come after the hand and the tool. */
  readonly presses = new Takers<PointerEvent, Drag>();
  /** Double clicks on an element that isn't typed into by them. */
  readonly doubleClicks = new Takers<SceneObject, true>();
  /** The store's token of the page that was drawn last, whether that went well or not. */
  readonly drawn = signal<string | null>(null);
  /** The same of the open page while it is on its way to the board; null once it is there. */
  readonly coming = computed(() => {
    const page = this.#page.store.pageToken();
    return page === this.drawn() ? null : page;
  });
  /** What the pointer looks like over the page while a tool is in hand, as CSS names it; empty for the canvas's own. */
  readonly cursor = signal('');

  /** The live canvas; null before the first page is drawn. */
  get scene(): SceneCanvas | null {
    return this.#page.canvas ?? null;
  }

  /** Takes the scrolling box of a new board, whose one child holds the page. */
  open(stage: HTMLElement): void {
    this.#stage.set(stage);
    const hear = (
      type: 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel',
      step: (event: PointerEvent) => void,
    ) => stage.addEventListener(type, step, { capture: true });
    hear('pointerdown', (event) => this.#press(event, stage));
    hear('pointermove', (event) => event.pointerId === this.#pointer && this.#drag?.move?.(event));
    for (const type of ['pointerup', 'pointercancel'] as const)
      hear(type, (event) => {
        if (event.pointerId !== this.#pointer) return;
        this.#drag?.end?.(event);
        this.#drag = null;
      });
  }

  close(): void {
    this.#drag = null;
    this.#stage.set(null);
    this.drawn.set(null);
  }

  #press(event: PointerEvent, stage: HTMLElement): void {
    const target = event.target as Element;
    // The scroll bars and the floating bars keep their presses.
    if (target === stage || target.closest('.floating')) return;
    // A second finger, or the palm beside a pen, leaves the first press alone.
    const isSecond = this.#drag !== null && event.pointerId !== this.#pointer;
    if (isSecond) return event.stopPropagation();
    this.#drag = this.presses.ask(event);
    this.#pointer = event.pointerId;
    this.#kind = event.pointerType;
    if (this.#drag) {
      event.preventDefault();
      event.stopPropagation();
      stage.setPointerCapture(event.pointerId);
      return;
    }
    // What was typed into a field is for what is still chosen, and not for what this press chooses.
    const field = document.activeElement as HTMLElement | null;
    if (!stage.contains(field) && field !== this.#page.typedField()) field?.blur();
    // Beside the page. A finger may only want to move the view: `followFingers` hears whether it taps.
    if (event.pointerType !== 'touch' && target.contains(this.scene?.wrapperEl ?? null))
      this.#choosing.clearSelection();
  }

  /** Whether a tool, or something that lies on the board, has the pointer. */
  get isTaken(): boolean {
    return this.#drag !== null;
  }

  /** Takes back what a finger has begun, since a second one came to move the page with it. False for a pen, which goes on. */
  takeBack(): boolean {
    const drag = this.#drag;
    if (this.#kind !== 'touch') return drag === null;
    this.#drag = null;
    drag?.end?.(new PointerEvent('pointercancel', { pointerId: this.#pointer }));
    return true;
  }

  /** Gives the page the keyboard. On an empty one there is nothing to go through, so Tab begins at the top of the window. */
  focus(): void {
    if (this.#choosing.selectable().length) this.stage()?.focus({ preventScroll: true });
    else beginAtTop();
  }

  /** Shows a passing note over the board. */
  say(note: string): void {
    clearTimeout(this.#noteTimer);
    this.#note.set(note);
    if (note) this.#noteTimer = setTimeout(() => this.#note.set(''), NOTE_MS);
  }

  /** A place in the window, in page pixels. */
  toPage({ x, y }: Place): Place {
    const { left, top, zoom } = this.#pageBox();
    return { x: (x - left) / zoom, y: (y - top) / zoom };
  }

  /** A place on the page, in the window. */
  toScreen({ x, y }: Place): Place {
    const { left, top, zoom } = this.#pageBox();
    return { x: left + x * zoom, y: top + y * zoom };
  }

  /** A place on the page, measured from the corner of what the stage scrolls: what stands there moves with the page. */
  toStage(place: Place): Place {
    const { x, y } = this.toScreen(place);
    const stage = this.stage();
    const { left, top } = stage?.getBoundingClientRect() ?? { left: 0, top: 0 };
    return { x: x - left + (stage?.scrollLeft ?? 0), y: y - top + (stage?.scrollTop ?? 0) };
  }

  /** Where the page's corner lies in the window. */
  #pageBox(): { left: number; top: number; zoom: number } {
    const { scene } = this;
    if (!scene) return { left: 0, top: 0, zoom: 1 };
    const [zoom, , , , shiftX, shiftY] = scene.viewportTransform;
    const { left, top } = scene.upperCanvasEl.getBoundingClientRect();
    return { left: left + shiftX, top: top + shiftY, zoom };
  }
}
