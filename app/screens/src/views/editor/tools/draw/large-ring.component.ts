/*
 * Draws a ring in the page's stead of the pointer for tools that are too wide for a cursor. The
 * size follows from the tool in hand, its width and the zoom; while it isn't 0, listeners on the
 * stage keep the ring's place up to date. The ring shows when there is both a size and a place.
 */
import { Component, computed, effect, inject, signal } from '@angular/core';
import { LARGEST_RING } from '@vantelle/design-format/ink/ring-cursor';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Board, type Place } from '../../board/index.ts';
import { ToolInHand } from '../tool-in-hand.ts';
import { PenWidths } from './pen-widths.ts';

/** Shows how wide a pen or the eraser is where browsers show no pointer of that size. */
@Component({
  selector: 'pellu-large-ring',
  template: `
    @if (diameter() && at(); as place) {
      <i
        [style.left.px]="place.x"
        [style.top.px]="place.y"
        [style.width.px]="diameter()"
        [style.height.px]="diameter()"
      ></i>
    }
  `,
  styles: `
    i {
      position: absolute;
      border: 1px solid #111;
      border-radius: 50%;
      outline: 1px solid #fff;
      pointer-events: none;
      translate: -50% -50%;
    }
  `,
})
export class LargeRing {
  readonly #board = inject(Board);
  readonly #pens = inject(PenSettings);
  readonly #widths = inject(PenWidths);
  readonly #store = inject(DesignStore);
  readonly #tools = inject(ToolInHand);
  protected readonly at = signal<Place | null>(null);
  /** In screen pixels; 0 while the pointer itself shows it. */
  protected readonly diameter = computed(() => {
    // An eraser that takes whole strokes has no width to show and ends at 0, like the other tools.
    const isPartEraser = this.#tools.name() === 'eraser' && this.#pens.eraser().part;
    const width = isPartEraser
      ? 2 * this.#widths.reach()
      : this.#tools.name() === 'draw'
        ? this.#widths.width()
        : 0;
    // Widths are in page pixels: 40 at a zoom of 4 is a ring of 160 on screen. Exactly the largest
    // ring still counts as a cursor.
    const onScreen = width * this.#store.zoom();
    return onScreen > LARGEST_RING ? onScreen : 0;
  });

  constructor() {
    // Runs again when the stage or the diameter changes. The cleanup takes the old listeners away
    // first, so they never pile up, and none are left while the diameter is 0.
    effect((onCleanup) => {
      const stage = this.#board.stage();
      if (!stage || !this.diameter()) return;
      const follow = ({ type, clientX, clientY }: PointerEvent): void => {
        const place = this.#board.toPage({ x: clientX, y: clientY });
        this.at.set(type === 'pointerleave' ? null : this.#board.toStage(place));
      };
      const types = ['pointermove', 'pointerleave'] as const;
      for (const type of types) stage.addEventListener(type, follow);
      onCleanup(() => {
        for (const type of types) stage.removeEventListener(type, follow);
      });
    });
  }
}
