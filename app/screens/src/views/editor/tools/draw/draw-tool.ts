/*
 * Turns presses of the main button into strokes. A press opens a live stroke, the moves feed it
 * points in page pixels, and its end places a drawing with the looks that were settled when the
 * stroke began. One field holds the stroke in progress; finishing and dropping both empty it and
 * do nothing harmful when it is already empty, so the end of a drag, a change of page and a change
 * of tool can come in any order.
 */
import { effect, inject, Injectable } from '@angular/core';
import { drawAhead, pageSize, type SceneCanvas } from '@vantelle/canvas-engine';
import { mirroredPath } from '@vantelle/design-format/ink/mirrored-path';
import { pathOf } from '@vantelle/design-format/ink/path-text';
import type { StrokePoint } from '@vantelle/design-format/ink/points';
import { ringCursor } from '@vantelle/design-format/ink/ring-cursor';
import { strokePath } from '@vantelle/design-format/ink/stroke-geometry';
import { mirrorMatrices } from '@vantelle/design-format/ink/symmetry';
import { InkLayer, PenSettings, Stroke, type StrokeLooks } from '../../../../shared/pens/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Drawings } from '../../page/drawings/drawings.ts';
import { nextN, type Drawing } from '../../page/drawings/drawing-record.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Board, type Drag } from '../../board/index.ts';
import type { CanvasTool } from '../canvas-tool.ts';
import { drawKeys } from './draw-keys.ts';
import { pageGround } from './page-ground.ts';
import { PenWidths } from './pen-widths.ts';
import { sampleRuns } from './sample-runs.ts';

/** A pen in the hand: every press on the board draws a stroke. */
@Injectable({ providedIn: 'root' })
export class DrawTool implements CanvasTool {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #choosing = inject(Choosing);
  readonly #drawings = inject(Drawings);
  readonly #store = inject(DesignStore);
  readonly #settings = inject(PenSettings);
  readonly #widths = inject(PenWidths);
  readonly #keys = drawKeys();
  #inHand = false;
  #drawn: { stroke: Stroke; looks: StrokeLooks; pen: Pick<Drawing, 'pen' | 'mirror'> } | null = null;

  constructor() {
    // A stroke belongs to the page on which it began.
    this.#page.beforeLeaving(() => this.#finish());
    // The cursor is read before the check so that width and zoom stay tracked. The flag is a plain
    // field: an effect that stopped at it first would have no signal to wake it once the pen is
    // taken up.
    effect(() => {
      const { cursor } = this;
      if (this.#inHand) this.#board.cursor.set(cursor);
    });
  }

  get cursor(): string {
    return ringCursor(this.#widths.width() * this.#store.zoom());
  }

  enter(): void {
    this.#inHand = true;
    this.#choosing.deselect();
    if (this.#page.canvas) InkLayer.prepare(pageGround(this.#page.canvas));
  }

  /**
   * Putting the pen away throws a half-drawn stroke away, whereas leaving the page finishes it.
   */
  leave(): void {
    this.#inHand = false;
    this.#drop();
  }

  key(event: KeyboardEvent): (() => unknown) | null {
    return this.#keys(event);
  }

  press(event: PointerEvent): Drag | null {
    const { canvas, shownPage } = this.#page;
    if (event.button !== 0 || !canvas) return null;
    if (!shownPage) return {};
    let at = event;
    // Pen, mirror and seed are read anew with each call, so a stroke that is taken up again
    // follows the settings of that moment. It starts at the last place the pointer was seen.
    const begin = (): void => {
      const looks = this.#looks(canvas, event.pointerType === 'pen');
      const mirror = this.#settings.mirror();
      const pen = { pen: this.#settings.pen().id, ...(mirror && { mirror }) };
      this.#drawn = { stroke: new Stroke(pageGround(canvas), looks, this.#pointOf(at)), looks, pen };
    };
    begin();
    return {
      move: (moved) => {
        // It was finished for somebody who needed the page as it is, and the pen goes on.
        if (!this.#drawn && this.#page.shownPage === shownPage) begin();
        // Set after `begin` has had its chance: a stroke taken up again then starts where the
        // pointer was before this move, and no gap shows between the two.
        at = moved;
        // The browser may bundle several moves into one event. The list can be empty, as with
        // events made by script, and then the event itself is the one point.
        const way = moved.getCoalescedEvents();
        this.#drawn?.stroke.move((way.length ? way : [moved]).map((each) => this.#pointOf(each)));
      },
      // The system takes a palm away that it held for a finger.
      end: ({ type }) => (type === 'pointercancel' ? this.#drop() : this.#finish()),
    };
  }

  #drop(): void {
    this.#drawn?.stroke.drop();
    this.#drawn = null;
  }

  /**
   * A pressure of 0 becomes undefined, so the point carries none instead of one that says nothing
   * presses.
   */
  #pointOf({ clientX, clientY, pressure }: PointerEvent): StrokePoint {
    return { ...this.#board.toPage({ x: clientX, y: clientY }), p: pressure || undefined };
  }

  /**
   * Settled once per stroke, so the ink on screen and the drawing placed later share one seed and
   * one set of copies. The copies turn about the middle of the page: 400, 300 on a page of 800 by
   * 600.
   */
  #looks(canvas: SceneCanvas, isStylus: boolean): StrokeLooks {
    const pen = this.#settings.pen();
    const { color, opacity } = this.#settings.settings();
    const { width, height } = pageSize(canvas);
    return {
      width: this.#widths.width(),
      colour: color,
      opacity,
      cap: pen.cap,
      blend: pen.blend ?? 'source-over',
      texture: pen.texture,
      pressed: isStylus && !!pen.pressure && this.#settings.pressure(),
      seed: nextN(this.#page.pageElements()),
      copies: mirrorMatrices(this.#settings.mirror(), { x: width / 2, y: height / 2 }),
    };
  }

  #finish(): void {
    if (!this.#drawn) return;
    const { stroke, looks, pen } = this.#drawn;
    // Emptied before anything is placed, so a second call in the meantime returns at once and the
    // stroke isn't placed twice.
    this.#drawn = null;
    const { texture, pressed, seed, copies, width } = looks;
    // A shape that the stroke already holds wins whatever the settings say; otherwise one is
    // looked for if tidying is on.
    const shape = stroke.held ?? (this.#settings.tidy() ? stroke.shape() : null);
    const line = stroke.path();
    // The order of the spreads counts: the line's own values replace those of the looks, and the
    // mirrored path replaces the line's single one.
    const drawn = this.#drawings.placeDrawing({
      ...looks,
      ...line,
      path: mirroredPath(line.path, copies),
      blend: looks.blend as GlobalCompositeOperation,
      drawing: {
        ...pen,
        n: seed,
        ...(texture && { texture }),
        ...(pressed && !texture && { pressure: true as const }),
      },
    });
    stroke.end((bits) => drawAhead(drawn, bits));
    if (!shape) return;
    // A textured shape is walked in steps of half the width, but never under 1: a width of 10
    // gives steps of 5, a width of 1 steps of 1. Without strands the plain outline of the shape is
    // used.
    const runs = texture ? sampleRuns(shape.d, Math.max(1, width / 2)) : [];
    const strands = runs.map((run) => strokePath(run, width, { texture, seed }));
    const tidy = strands.length ? strands.flatMap(({ path }) => path) : pathOf(shape.d);
    this.#drawings.tidyDrawing(drawn, shape.kind, mirroredPath(tidy, copies), strands[0]?.width ?? width);
  }
}
