/*
 * Draws the handles of the chosen element over the stage, with the line that they bend, and turns
 * a press on one into a drag. The set shown is looked up as the page is followed, and is null
 * while the canvas transforms something, a tool is in hand or a text is typed into. A press looks
 * the handles up again and grabs the nearest. What grab answers then gets places in page pixels,
 * marked live during the drag and unmarked once at the end.
 */
import { Component, inject, signal } from '@angular/core';
import { dist } from '@vantelle/design-format/ink/points';
import { isText } from '@vantelle/canvas-engine';
import { OpenPage } from '../../page/open-page.ts';
import { Words } from '../../page/texts/words.ts';
import { doublePresses } from '../double-press.ts';
import { takePresses } from '../board-thing.ts';
import { Board, type Drag } from '../board.ts';
import { followPage, pageOnStage } from '../floating-bars/on-stage.ts';
import { archHandle } from './arch-handle.ts';
import { cornerHandle } from './corner-handle.ts';
import { curveHandles } from './curve-handles.ts';
import type { FindHandles, HandleSet } from './handle.ts';
import { textPathHandles } from './text-path-handles.ts';

/** The first that knows handles for the chosen element shows them. */
const HANDLES: readonly FindHandles[] = [curveHandles, cornerHandle, archHandle, textPathHandles];

/** How far the pointer goes before a press on a handle moves it, in screen pixels. */
const STRAY = 2;

/** The handles of what is chosen, besides those that move, size and turn it. */
@Component({
  selector: 'pellu-shape-handles',
  template: `
    @if (set(); as set) {
      @let place = page();
      <svg
        aria-hidden="true"
        [attr.viewBox]="'0 0 ' + place.width / place.zoom + ' ' + place.height / place.zoom"
        [style.left.px]="place.x"
        [style.top.px]="place.y"
        [style.width.px]="place.width"
        [style.height.px]="place.height"
      >
        @if (set.guide; as guide) {
          <path
            class="guide"
            [class.resting]="guide.isOnLetters && !isHeld()"
            [attr.d]="guide.d"
            [attr.transform]="'matrix(' + guide.matrix + ')'"
          />
        }
        @for (line of set.lines; track $index) {
          <line [attr.x1]="line[0].x" [attr.y1]="line[0].y" [attr.x2]="line[1].x" [attr.y2]="line[1].y" />
        }
      </svg>
      @for (handle of set.handles; track handle.id) {
        <span
          [class]="handle.look"
          [attr.data-shape-handle]="handle.id"
          [title]="handle.hint"
          [style.left.px]="place.x + handle.x * place.zoom"
          [style.top.px]="place.y + handle.y * place.zoom"
        ></span>
      }
    }
  `,
  styleUrl: './shape-handles.component.css',
})
export class ShapeHandles {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #words = inject(Words);
  readonly #isDouble = doublePresses();
  /** The same, counting presses beside the handles. */
  readonly #isSecond = doublePresses();
  protected readonly page = pageOnStage();
  protected readonly isHeld = signal(false);
  /**
   * JSON leaves functions out, so two sets with equal places and hints count as the same although
   * their grab functions differ.
   */
  protected readonly set = signal<HandleSet | null>(null, {
    // It is read anew for each press: here it is only shown.
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });

  constructor() {
    takePresses((event) => {
      // Asked before the target is looked at, so that a press on the letters beside a handle
      // counts as the first of two.
      const isSecond = this.#isSecond(event);
      const isHandle = (event.target as Element).closest('[data-shape-handle]') && event.button === 0;
      return isHandle ? this.#press(event, isSecond) : null;
    });
    followPage((canvas) => {
      const isBusy = canvas._currentTransform || this.#board.cursor() || this.#page.isEditingText();
      this.set.set(isBusy ? null : this.#find());
    });
  }

  #find(): HandleSet | null {
    const element = this.#page.activeObject();
    if (!element || element.locked) return null;
    const zoom = this.#board.scene!.getZoom();
    for (const find of HANDLES) {
      const set = find(this.#page, element, zoom);
      if (set) return set;
    }
    return null;
  }

  #press(press: PointerEvent, isSecond: boolean): Drag | null {
    const start = this.#board.toPage({ x: press.clientX, y: press.clientY });
    // The nearest by place is taken, not the one whose mark was hit, since marks can overlap on
    // the screen. At equal distance the earlier in the set wins, as the sort is stable.
    const [handle] = (this.#find()?.handles ?? []).toSorted(
      (one, other) => dist(one, start) - dist(other, start),
    );
    if (!handle) return null;
    // The press is counted first, even for a handle that has no double of its own.
    if (this.#isDouble(press) && handle.double) {
      handle.double();
      return {};
    }
    const follow = handle.grab();
    this.isHeld.set(true);
    let to: { x: number; y: number } | null = null;
    return {
      move: ({ clientX, clientY }) => {
        // The place stays null until the pointer is more than 2 screen pixels away; from then on
        // even a move back to the start is followed.
        if (!to && Math.hypot(clientX - press.clientX, clientY - press.clientY) <= STRAY) return;
        // A handle at (100, 50) that was taken at (103, 52) goes to (107, 58) when the pointer is
        // at (110, 60).
        const { x, y } = this.#board.toPage({ x: clientX, y: clientY });
        // It stays under the pointer as it was taken.
        to = { x: handle.x + x - start.x, y: handle.y + y - start.y };
        follow(to, { live: true });
      },
      end: ({ type }) => {
        this.isHeld.set(false);
        // The handle still has its place from before the drag, so following it takes the live
        // moves back after a cancel.
        if (to && type === 'pointercancel') follow(handle, {});
        else if (to) follow(to, {});
        // It may lie on letters, and come only with the first press of a double click on them.
        else if (isSecond && isText(this.#page.activeObject())) this.#words.startTyping();
      },
    };
  }
}
