/*
 * Shows two ruler canvases beside the board and keeps them in step with the page's place, zoom,
 * unit and guides. Whatever may change the picture ends in one scheduled frame, which measures
 * everything afresh and paints only if the outcome differs from the last. Presses on a ruler begin
 * a new guide, presses on the page take an existing one, and both are handed to the same guide
 * drags. While the rulers show, the stage is inset by their thickness.
 */
import {
  afterRenderEffect,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { pageSize } from '@vantelle/canvas-engine';
import { OpenPage } from '../../page/open-page.ts';
import { GuideLines } from '../../page/sheet/guides.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { realUnits } from '../../../../controls/words-and-numbers/real-units.ts';
import { takePresses } from '../board-thing.ts';
import { Board, type Drag } from '../board.ts';
import { followPage } from '../floating-bars/on-stage.ts';
import { bleedTip } from './bleed-line.ts';
import { GuideDrag, type GuideAxis } from './guide-drag.ts';
import { paintRuler } from './paint-ruler.ts';
import { ticksOf } from './ruler-scale.ts';
import { Rulers } from './rulers.ts';

/** How thick a ruler is, in screen pixels. */
const THICK = 20;

/** The rulers beside the board, and the guides that people drag out of them and about the page. */
@Component({
  selector: 'pellu-rulers',
  template: `
    @if (rulers.shown()) {
      <div class="corner" title="Rulers: drag from one to place a guide" aria-hidden="true"></div>
      <canvas
        #top
        data-ruler="top"
        title="Drag down onto the page for a horizontal guide"
        (pointerdown)="press($event, 'h')"
      ></canvas>
      <canvas
        #left
        data-ruler="left"
        title="Drag across onto the page for a vertical guide"
        (pointerdown)="press($event, 'v')"
      ></canvas>
    }
  `,
  styleUrl: './rulers.component.css',
  // The pointer over the page is styled too.
  encapsulation: ViewEncapsulation.None,
})
export class RulersComponent {
  protected readonly rulers = inject(Rulers);
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #guideLines = inject(GuideLines);
  readonly #store = inject(DesignStore);
  readonly #guides = inject(GuideDrag);
  protected readonly top = viewChild<ElementRef<HTMLCanvasElement>>('top');
  protected readonly left = viewChild<ElementRef<HTMLCanvasElement>>('left');
  /** What the rulers show now, and the upper one: each time they are switched on they are new, and empty. */
  #shown = '';
  #painted?: HTMLCanvasElement;
  #frame = 0;

  constructor() {
    // Only the main button on a guide gives a drag; null means that this press is not taken here.
    takePresses((event) => {
      const guide = event.button === 0 ? this.#guides.find(event) : null;
      return guide && this.#guides.drag(guide.axis, guide.index);
    });
    // No frame is asked for while the canvas holds a `_currentTransform`.
    followPage((canvas) => canvas._currentTransform || this.#schedule());
    // The document and the guides are read only so that the effect runs again when they change.
    // The canvases exist by then, since it runs after rendering, and the frame measures the stage
    // after its inset was set.
    afterRenderEffect(() => {
      this.#store.document();
      this.#guideLines.guides();
      this.#makeRoom(this.rulers.shown());
      this.#schedule();
    });
    // Runs again when the stage is another element; the cleanup first frees the old one, so that
    // no stage is listened to twice.
    afterRenderEffect((onCleanup) => {
      const stage = this.#board.stage();
      if (!stage) return;
      const ending = new AbortController();
      const resized = new ResizeObserver(() => this.#schedule());
      resized.observe(stage);
      stage.addEventListener('scroll', () => this.#schedule(), { passive: true, signal: ending.signal });
      // The controller itself serves as the options, since it has a `signal` property.
      stage.addEventListener('pointermove', (event) => this.#hover(event), ending);
      onCleanup(() => {
        resized.disconnect();
        ending.abort();
      });
    });
    // A frame still waiting would draw for a component that is gone, and the stage would keep its
    // inset.
    inject(DestroyRef).onDestroy(() => {
      cancelAnimationFrame(this.#frame);
      this.#makeRoom(false);
    });
  }

  /** Takes a new guide out of a ruler. */
  protected press(event: PointerEvent, axis: GuideAxis): void {
    if (event.button !== 0 || !this.#board.scene) return;
    event.preventDefault();
    follow(event.currentTarget as HTMLElement, event.pointerId, this.#guides.drag(axis));
  }

  /** The board begins beside the rulers, and so do the bars over it. */
  #makeRoom(hasRulers: boolean): void {
    // Without a stage nothing is set; the effect that calls this runs again once there is one. An
    // empty inset gives the style sheet its say back.
    const stage = this.#board.stage();
    if (!stage) return;
    stage.style.inset = hasRulers ? `${THICK}px 0 0 ${THICK}px` : '';
    stage.parentElement?.style.setProperty('--rulers', hasRulers ? `${THICK}px` : '0px');
  }

  /** The pointer shows that a guide can be taken, and what the line of the bleed is. */
  #hover(event: PointerEvent): void {
    // While a button is held a drag may be under way, so the tip and the guide mark stay as they
    // are.
    if (event.buttons) return;
    const stage = event.currentTarget as HTMLElement;
    const tip = bleedTip(this.#page, this.#board.toPage({ x: event.clientX, y: event.clientY }));
    if (stage.title !== tip) stage.title = tip;
    // Where the board has a cursor of its own, no guide is offered.
    const axis = this.#board.cursor() ? undefined : this.#guides.find(event)?.axis;
    const { dataset } = stage;
    if (dataset.guide === axis) return;
    // The attribute has to be deleted: setting it to undefined would leave the word "undefined" in
    // it.
    if (axis) dataset.guide = axis;
    else delete dataset.guide;
  }

  /**
   * Many calls before the next frame lead to one drawing, because each cancels the one before it.
   */
  #schedule(): void {
    if (!this.rulers.shown()) return;
    cancelAnimationFrame(this.#frame);
    this.#frame = requestAnimationFrame(() => this.#draw());
  }

  #draw(): void {
    const top = this.top()?.nativeElement;
    const left = this.left()?.nativeElement;
    const { scene } = this.#board;
    // The canvases are missing while the rulers are off, and the scene until a page is open;
    // drawing is then skipped.
    if (!top || !left || !scene) return;
    const corner = this.#board.toScreen({ x: 0, y: 0 });
    const size = pageSize(scene);
    const { v, h, show } = this.#guideLines.guides();
    const bleed = show ? this.#guideLines.bleedPx() : 0;
    const zoom = scene.getZoom();
    const { unit, perPx } = realUnits(this.#store.document());
    const boxes = [top.getBoundingClientRect(), left.getBoundingClientRect()] as const;
    const { color } = getComputedStyle(top);
    const shown = JSON.stringify([corner, size, v, h, bleed, zoom, unit, perPx, boxes, color]);
    // Equal values are not enough to skip painting: rulers switched off and on have the same
    // values but a new, empty canvas. One that is at most a pixel wide is painted again too.
    if (shown === this.#shown && top === this.#painted && top.width > 1) return;
    this.#shown = shown;
    this.#painted = top;
    const paint = (ruler: HTMLCanvasElement, start: number, length: number, guides: readonly number[]) => {
      const isUpright = ruler === left;
      const at = (place: number): number => start + place * zoom;
      // Ticks need screen pixels per unit. With 1/300 inch to a page pixel and a zoom of 0.2, an
      // inch takes 60, so main ticks stand an inch apart.
      const marks = {
        ticks: ticksOf(unit, zoom / perPx, start, isUpright ? boxes[1].height : boxes[0].width),
        page: [start, at(length)] as const,
        guides: guides.map(at),
        bleed: bleed ? [at(-bleed), at(length + bleed)] : [],
      };
      paintRuler(ruler, marks, isUpright);
    };
    // Window places become places along the ruler: a page corner at 320 and a ruler beginning at
    // 20 give a start of 300. Vertical guides are marked on the upper ruler, as they have a place
    // across the page.
    paint(top, corner.x - boxes[0].left, size.width, v);
    paint(left, corner.y - boxes[1].top, size.height, h);
  }
}

/** Gives a drag the pointer until it is let go. */
function follow(element: HTMLElement, pointer: number, drag: Drag): void {
  // One controller ends all three listeners together, and other pointers are ignored, so a second
  // finger can not move or end the drag.
  const ending = new AbortController();
  const hear = (type: 'pointermove' | 'pointerup' | 'pointercancel', step: (event: PointerEvent) => void) =>
    element.addEventListener(type, (event) => event.pointerId === pointer && step(event), ending);
  // Without the capture, moves would go to whatever lies under the pointer once it leaves the
  // narrow ruler.
  element.setPointerCapture(pointer);
  hear('pointermove', (event) => drag.move?.(event));
  for (const type of ['pointerup', 'pointercancel'] as const)
    hear(type, (event) => {
      // Listening stops before the drag ends, so nothing can reach it afterwards. It gets the
      // event itself, whose type tells a cancelled drag from a finished one.
      ending.abort();
      drag.end?.(event);
    });
}
