/*
 * Rubs out drawings along the way of the pointer. A press reads the drawings on the page once;
 * each stretch of the way is then tested against them from the top down, and those it meets are
 * cut or removed at once. The page is told of the changes when the press ends or the tool is put
 * away, which makes them a single step. The list of drawings and the flag for changes live no
 * longer than the press.
 */
import { effect, inject, Injectable } from '@angular/core';
import { changeOnBitmap, setPathData, type SceneObject } from '@vantelle/canvas-engine';
import { Path } from '@vantelle/canvas-engine/scene';
import { dist, type Place } from '@vantelle/design-format/ink/points';
import { ringCursor } from '@vantelle/design-format/ink/ring-cursor';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { drawingOf, type Drawing } from '../../page/drawings/drawing-record.ts';
import { removeElements } from '../../page/groups/stacking.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Board, type Drag } from '../../board/index.ts';
import type { CanvasTool } from '../canvas-tool.ts';
import { drawKeys } from '../draw/draw-keys.ts';
import { PenWidths } from '../draw/pen-widths.ts';
import { RubbedDrawing, type Sweep } from './rubbed-drawing.ts';

/** How near a press has to come to a stroke that is taken whole, in screen pixels. */
const TOUCH = 6;

/**
 * Pictures, text, hidden elements and locked ones are passed over, as are paths without a drawing
 * record.
 */
const canBeRubbed = (element: SceneObject): element is Path =>
  element instanceof Path && !!drawingOf(element) && element.visible && !element.locked;

/** Takes away what was drawn by hand: whole strokes, or what lies under it. Each press is one step. */
@Injectable({ providedIn: 'root' })
export class Eraser implements CanvasTool {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #choosing = inject(Choosing);
  readonly #pens = inject(PenSettings);
  readonly #store = inject(DesignStore);
  readonly #widths = inject(PenWidths);
  readonly #keys = drawKeys();
  #inHand = false;
  #drawings: RubbedDrawing[] = [];
  #hasChanged = false;

  constructor() {
    effect(() => {
      const { cursor } = this;
      if (this.#inHand) this.#board.cursor.set(cursor);
    });
  }

  get cursor(): string {
    // The ring stays visible when zoomed far out: a reach of 10 at a zoom of 0.25 would give 5 and
    // is shown as 8. The reach itself doesn't grow with it.
    const part = Math.max(8, 2 * this.#widths.reach() * this.#store.zoom());
    return ringCursor(this.#pens.eraser().part ? part : 16, true);
  }

  enter(): void {
    this.#inHand = true;
    this.#choosing.deselect();
  }

  /**
   * What was rubbed out so far is kept and recorded, not undone.
   */
  leave(): void {
    this.#inHand = false;
    this.#end();
  }

  key(event: KeyboardEvent): (() => unknown) | null {
    return this.#keys(event);
  }

  press(event: PointerEvent): Drag | null {
    if (event.button !== 0) return null;
    this.#drawings = this.#page
      .pageElements()
      .filter(canBeRubbed)
      .map((path) => new RubbedDrawing(path));
    let at = this.#board.toPage({ x: event.clientX, y: event.clientY });
    // The same object is passed twice on purpose: `#erase` knows the first touch of a press by
    // `from === to`. Two equal places in separate objects wouldn't count.
    this.#erase(at, at);
    return {
      move: (moved) => {
        const to = this.#board.toPage({ x: moved.clientX, y: moved.clientY });
        // A click is never quite still, and takes one stroke.
        if (!this.#pens.eraser().part && dist(at, to) * this.#store.zoom() < TOUCH) return;
        this.#erase(at, to);
        // Moves that were too short for whole strokes don't get here, so `at` stays and slow steps
        // add up until they come to 6 screen pixels.
        at = to;
      },
      end: () => this.#end(),
    };
  }

  #erase(from: Place, to: Place): void {
    const isPart = this.#pens.eraser().part;
    // The touch distance is fixed on screen and so shrinks on the page: at a zoom of 2 it is 3
    // page pixels.
    const reach = isPart ? this.#widths.reach() : TOUCH / this.#store.zoom();
    const sweep: Sweep = { from, to, reach };
    // Later elements lie higher, hence the reversed order. It is also a copy, and `#change` may
    // replace the list during the loop.
    for (const drawing of this.#drawings.toReversed()) {
      if (!isNear(drawing.path, sweep)) continue;
      // An outline that followed the pen's pressure has no line that could be cut.
      const isWhole = !isPart || !drawing.path.stroke;
      // `isTouched` merely answers, while `rub` already cuts the drawing's lines as it does. It
      // has to run once per sweep, and `#change` then collects the result.
      if (!(isWhole ? drawing.isTouched(sweep) : drawing.rub(sweep))) continue;
      this.#change(drawing, isWhole, sweep);
      // Of strokes that lie on each other, a press takes the uppermost.
      if (!isPart && from === to) return;
    }
  }

  #change(drawing: RubbedDrawing, isWhole: boolean, sweep: Sweep): void {
    const { path } = drawing;
    // Null stands both for a stroke taken whole and for one of which nothing remains; either way
    // the element goes.
    const left = isWhole ? null : drawing.left();
    if (left) {
      // A cut line no longer is the shape it was tidied into, so the record loses that and is
      // marked as erased.
      const { shape: _shape, ...record } = drawingOf(path)!;
      const drawn: Drawing = { ...record, erased: true };
      const change = (): void => {
        path.set({ qtvStyles: { ...path.qtvStyles, drawing: drawn } });
        setPathData(path, left);
      };
      changeOnBitmap(path, change, (context) => wipe(context, sweep));
    } else {
      removeElements(this.#page, [path]);
      // Later moves of the same press must not meet an element that has left the page.
      this.#drawings = this.#drawings.filter((other) => other !== drawing);
    }
    this.#hasChanged = true;
    this.#page.canvas?.requestRenderAll();
  }

  #end(): void {
    this.#drawings = [];
    // Leaving the tool after a finished press comes here again; the flag is down by then and no
    // empty step is recorded.
    if (this.#hasChanged) this.#page.changeLayers();
    this.#hasChanged = false;
  }
}

/**
 * With this way of blending, the stroke takes away what is under it. Its opacity does the work,
 * and the colour has no effect.
 */
function wipe(context: CanvasRenderingContext2D, { from, to, reach }: Sweep): void {
  Object.assign(context, {
    globalCompositeOperation: 'destination-out',
    lineWidth: 2 * reach,
    lineCap: 'round',
    strokeStyle: '#000',
  });
  context.beginPath();
  context.moveTo(from.x, from.y);
  // A way of no length would leave no mark.
  context.lineTo(to.x + 0.01, to.y);
  context.stroke();
}

/**
 * A cheap test by boxes before the exact ones. With a reach of 10, a drawing that begins at x =
 * 225 is near a way from 180 to 220, as 215 is not beyond 220. It may let through a drawing that
 * the rubber misses.
 */
function isNear(path: Path, { from, to, reach }: Sweep): boolean {
  const { left, top, width, height } = path.getBoundingRect();
  return (
    left - reach <= Math.max(from.x, to.x) &&
    left + width + reach >= Math.min(from.x, to.x) &&
    top - reach <= Math.max(from.y, to.y) &&
    top + height + reach >= Math.min(from.y, to.y)
  );
}
