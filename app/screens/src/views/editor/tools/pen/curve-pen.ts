import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { pageSize } from '@vantelle/canvas-engine';
import type { Path } from '@vantelle/canvas-engine/scene';
import { mirroredPath } from '@vantelle/design-format/ink/mirrored-path';
import { curveData, pathOf, type Anchor } from '@vantelle/design-format/ink/path-text';
import { dist, type Place } from '@vantelle/design-format/ink/points';
import { mirrorMatrices } from '@vantelle/design-format/ink/symmetry';
import { PenSettings } from '../../../../shared/pens/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Drawings } from '../../page/drawings/drawings.ts';
import { nextN } from '../../page/drawings/drawing-record.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { comboFromEvent } from '../../../../controls/keys-and-pointer/keys.ts';
import { Board, doublePresses, type Drag } from '../../board/index.ts';
import type { CanvasTool } from '../canvas-tool.ts';
import { drawKeys } from '../draw/draw-keys.ts';
import { PenWidths } from '../draw/pen-widths.ts';

/** How near the first point a press closes the curve, in screen pixels. */
const CLOSING = 10;
/** How far the pointer goes before a press that places a point bends the line there, in screen pixels. */
const STRAY = 3;
/** Points nearer to each other than this, in page pixels, are one. */
const SAME = 0.5;

/** Draws smooth curves point by point. Whatever ends its work finishes the curve, but for Escape. */
@Injectable({ providedIn: 'root' })
export class CurvePen implements CanvasTool {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #choosing = inject(Choosing);
  readonly #drawings = inject(Drawings);
  readonly #store = inject(DesignStore);
  readonly #settings = inject(PenSettings);
  readonly #widths = inject(PenWidths);
  readonly #keys = drawKeys();
  readonly #isDouble = doublePresses();
  readonly #anchors = signal<readonly Anchor[]>([]);
  readonly #pointer = signal<Place | null>(null);
  /** The last point's line is being bent. */
  readonly #isBending = signal(false);

  readonly cursor = 'crosshair';
  /** The points of the curve that is being placed, in page pixels. */
  readonly anchors = this.#anchors.asReadonly();
  /** The pointer over the board, while it could place another point. */
  readonly next = computed(() => (this.#isBending() || !this.#anchors().length ? null : this.#pointer()));
  /** A press would close the curve now. */
  readonly isClosing = computed(() => {
    const next = this.next();
    return next !== null && this.#closes(next);
  });
  /** What the curve is drawn with. */
  readonly ink = computed(() => {
    const { color: colour, opacity } = this.#settings.of('curve');
    return { colour, opacity, width: this.#widths.of('curve') };
  });

  constructor() {
    this.#page.beforeLeaving(() => void this.finish());
    // Points belong to the page on which they were placed.
    effect(() => {
      this.#store.pageToken();
      this.cancel();
    });
  }

  enter(): void {
    this.#choosing.deselect();
    this.#listen('addEventListener');
  }

  leave(): void {
    this.#listen('removeEventListener');
    this.finish();
    this.#pointer.set(null);
  }

  #listen(change: 'addEventListener' | 'removeEventListener'): void {
    const stage = this.#board.stage();
    for (const type of ['pointermove', 'pointerleave'] as const) stage?.[change](type, this.#follow);
  }

  readonly #follow = (event: Event): void =>
    this.#pointer.set(event.type === 'pointerleave' ? null : this.#placeOf(event as PointerEvent));

  #placeOf({ clientX, clientY }: PointerEvent): Place {
    return this.#board.toPage({ x: clientX, y: clientY });
  }

  #closes(place: Place): boolean {
    const [first, second] = this.#anchors();
    return !!first && !!second && dist(place, first) * this.#store.zoom() <= CLOSING;
  }

  key(event: KeyboardEvent): (() => unknown) | null {
    return (this.#anchors().length && this.#keyWhilePlacing(event)) || this.#keys(event);
  }

  #keyWhilePlacing(event: KeyboardEvent): (() => unknown) | null {
    if (event.key === 'Enter') return () => this.finish();
    if (event.key === 'Escape') return () => this.cancel();
    const takesBack = ['Backspace', 'Delete', 'mod+KeyZ'].includes(comboFromEvent(event) ?? '');
    if (takesBack) return () => this.back();
    const goOn = this.#keys(event);
    return goOn && (() => this.#goOnWithCurve(goOn));
  }

  /** Who goes on to select things finds the finished curve chosen, with its points ready to be dragged. */
  #goOnWithCurve(goOn: () => unknown): void {
    const curve = this.finish();
    goOn();
    if (curve) this.#page.choose([curve]);
  }

  press(event: PointerEvent): Drag | null {
    if (event.button !== 0 || !this.#page.canvas) return null;
    if (!this.#page.shownPage) return {};
    const place = this.#placeOf(event);
    if (this.#isDouble(event)) {
      if (this.#anchors().length > 1) this.finish();
      return {};
    }
    if (this.#closes(place)) {
      this.finish(true);
      return {};
    }
    this.#anchors.update((anchors) => [...anchors, { ...place, ox: 0, oy: 0 }]);
    return this.#bend(place);
  }

  /** Pulls the last point's handles out: the line leaves it towards the pointer. */
  #bend(from: Place): Drag {
    return {
      move: (event) => {
        const to = this.#placeOf(event);
        if (!this.#isBending() && dist(from, to) * this.#store.zoom() <= STRAY) return;
        this.#isBending.set(true);
        const bent = { ...from, ox: to.x - from.x, oy: to.y - from.y };
        this.#anchors.update((anchors) => (anchors.length ? anchors.with(-1, bent) : anchors));
      },
      end: ({ type }) => {
        this.#isBending.set(false);
        if (type === 'pointercancel') this.back();
      },
    };
  }

  /** Takes the last point back. */
  back(): void {
    this.#anchors.update((anchors) => anchors.slice(0, -1));
  }

  /** Drops the curve. */
  cancel(): void {
    this.#isBending.set(false);
    this.#anchors.set([]);
  }

  /** Puts the curve on the page, as one step. A single point is dropped. */
  finish(isClosed = false): Path | null {
    const anchors = this.#anchors().filter(
      (anchor, index, all) => !index || dist(anchor, all[index - 1]!) >= SAME,
    );
    this.cancel();
    const { canvas, shownPage } = this.#page;
    if (anchors.length < 2 || !canvas || !shownPage) return null;
    const { width, height } = pageSize(canvas);
    const mirror = this.#settings.mirror();
    return this.#drawings.placeDrawing({
      ...this.ink(),
      filled: false,
      cap: 'round',
      blend: 'source-over',
      path: mirroredPath(
        pathOf(curveData(anchors, isClosed)),
        mirrorMatrices(mirror, { x: width / 2, y: height / 2 }),
      ),
      drawing: { pen: 'curve', n: nextN(this.#page.pageElements()), ...(mirror && { mirror }) },
    });
  }
}
