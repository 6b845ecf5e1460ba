/*
 * Lays marks over the stage for the chosen mockup: the outline of its print area and, while its
 * design is adjusted, the design's own outline and corners. Each look at the page works the marks
 * out again from the chosen element and from a place that is being previewed. A press on an
 * adjusted mockup becomes a drag, which is previewed on the way and ends in a single change, or in
 * none. The page is also given functions to test a point against a print and to put a design on
 * it. Where the studio is not offered, nothing of this is set up.
 */
import { Component, computed, effect, inject, signal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { Point, util } from '@vantelle/canvas-engine/scene';
import type { MockupPlace, PhotoPoint } from '@vantelle/design-format/mockup/types';
import { MockupStudio } from '../../mockups/index.ts';
import { OpenPage } from '../page/open-page.ts';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import {
  Board,
  doublePresses,
  followPage,
  pageOnStage,
  takeDoubleClicks,
  takePresses,
  type Drag,
} from '../board/index.ts';
import { Adjusting } from './adjusting.ts';
import { DesignPictures } from './design-pictures.ts';
import { changedData, mockupData } from './mockup-data.ts';
import { MockupDesigns } from './mockup-designs.ts';
import { MockupElements } from './mockup-elements.ts';
import { areaOnPage, printArea, printOnPage, wayOnPrint, type PrintOnPage } from './mockup-on-page.ts';
import { MockupPreview } from './mockup-preview.ts';
import { DesignFollowers } from './design-followers.ts';
import { PageFollowers } from './page-followers.ts';

/**
 * Ready for the template, in page coordinates. The print is null unless the mockup is adjusted and
 * the size of its design is known.
 */
interface Marks {
  area: string;
  print: (Pick<PrintOnPage, 'corners'> & { outline: string }) | null;
}

/** How far the pointer goes before a press moves a design, in screen pixels. */
const STRAY = 3;

/**
 * Points (0, 0), (10, 0) and (10, 5) become “0,0 10,0 10,5”.
 */
const pointsOf = (outline: readonly PhotoPoint[]): string => outline.map(({ x, y }) => `${x},${y}`).join(' ');

/** Where the chosen mockup is printed on, and its design with handles while that is moved and sized. */
@Component({
  selector: 'pellu-mockup-marks',
  imports: [EscapeCloses],
  templateUrl: './mockup-marks.component.html',
  styleUrl: './mockup-marks.component.css',
})
export class MockupMarks {
  readonly #board = inject(Board);
  readonly #page = inject(OpenPage);
  readonly #studio = inject(MockupStudio);
  readonly #elements = inject(MockupElements);
  readonly #designs = inject(MockupDesigns);
  readonly #pictures = inject(DesignPictures);
  readonly #preview = inject(MockupPreview);
  protected readonly adjusting = inject(Adjusting);
  protected readonly page = pageOnStage();
  /**
   * Compared by content, because each look builds a new object even when nothing has moved.
   */
  protected readonly marks = signal<Marks | null>(null, {
    equal: (one, other) => JSON.stringify(one) === JSON.stringify(other),
  });
  /** Escape ends what the person began; a mockup that is held still is always adjusted. */
  protected readonly isOpened = computed(() => this.adjusting.id() && !this.adjusting.chosen()?.data.pinned);
  readonly #isSecond = doublePresses();
  /** Handles that an adjusted mockup had before. */
  readonly #handles = new WeakMap<SceneObject, SceneObject['controls']>();

  constructor() {
    if (!this.#studio.offered) return;
    // Injecting these two is what creates them; nothing here calls them afterwards.
    inject(PageFollowers);
    inject(DesignFollowers);
    takePresses((event) => this.#press(event));
    takeDoubleClicks((element) => this.#toggle(element));
    followPage(() => this.#look());
    // A double click draws nothing by itself, and the marks are looked at after a drawing.
    effect(() => {
      // Read only so that the effect runs again when another mockup, or none, is adjusted.
      this.adjusting.id();
      this.#page.canvas?.requestRenderAll();
    });
    this.#page.onPageShown(() => setTimeout(() => this.#chooseHeld()));
    this.#chooseHeld();
    this.#page.mockupPrints = {
      outline: (element) => this.#outline(element),
      isOver: (element, point) => this.#isOver(element, point),
      use: ({ id }, address, name) => this.#designs.use(id!, address, name),
      useElement: ({ id }, element) => this.#designs.useElement(id!, element),
    };
  }

  #mockupOf(element: SceneObject | null) {
    const data = mockupData(element);
    // Not awaited: until the list has loaded this can answer undefined, and a later call finds the
    // mockup.
    if (data) void this.#studio.load();
    return this.#studio.mockups().find(({ id }) => id === data?.mockup);
  }

  #outline(element: SceneObject): Path2D | null {
    const mockup = this.#mockupOf(element);
    return mockup ? printArea(element, mockup) : null;
  }

  #isOver(element: SceneObject, { x, y }: PhotoPoint): boolean {
    const outline = this.#outline(element);
    if (!outline) return false;
    // The outline is in the element's own coordinates, so the point is taken back through its
    // transform. With the element's middle at (100, 50), unscaled and unturned, page point (110,
    // 70) is tested as (10, 20).
    const at = new Point(x, y).transform(util.invertTransform(element.calcTransformMatrix()));
    // The test is on the path's geometry, not on pixels, so a canvas of one pixel is enough.
    return new OffscreenCanvas(1, 1).getContext('2d')!.isPointInPath(outline, at.x, at.y);
  }

  /** A page that is a mockup opens with its print ready to be moved. */
  #chooseHeld(): void {
    // A choice that has already been made is kept.
    if (this.#page.activeObject()) return;
    const held = this.#page
      .pageElements()
      .findLast((element) => mockupData(element)?.pinned && element.visible && !element.locked);
    if (held) this.#page.choose([held]);
  }

  #toggle(element: SceneObject): true | null {
    const data = mockupData(element);
    // A mockup without a design has nothing to adjust. A pinned one answers true below but isn't
    // toggled.
    if (!data?.design) return null;
    if (!data.pinned) this.adjusting.set(this.adjusting.id() !== element.id);
    return true;
  }

  #look(): void {
    const element = this.#page.activeObject();
    const mockup = this.adjusting.chosen() ? this.#mockupOf(element) : undefined;
    // Done before the marks may be cleared below, so that handles are right even while the marks
    // are hidden.
    if (element && mockup) this.#showHandles(element);
    const isShown =
      element?.visible && mockup && !this.#board.cursor() && !this.#page.canvas?._currentTransform;
    if (!isShown) return this.marks.set(null);
    const print = this.adjusting.id() ? this.#print(element) : null;
    this.marks.set({
      area: pointsOf(areaOnPage(element, mockup)),
      print: print && { corners: print.corners, outline: pointsOf(print.outline) },
    });
  }

  /** Those of the photo would lie in the way of the design, or do nothing. */
  #showHandles(element: SceneObject): void {
    const own = this.#handles.get(element);
    const isHeld = this.adjusting.id() === element.id || !!mockupData(element)?.pinned;
    // A saved set means the handles are already hidden. Without this return, each look would swap
    // them back and ask for another render, which leads to another look.
    if (isHeld === !!own) return;
    if (own) this.#handles.delete(element);
    else this.#handles.set(element, element.controls);
    element.controls = own ?? {};
    element.setCoords();
    this.#page.canvas?.requestRenderAll();
  }

  #print(element: SceneObject | null): PrintOnPage | null {
    const data = mockupData(element);
    const mockup = this.#mockupOf(element);
    const size = data?.design ? this.#pictures.sizeOf(data.design) : null;
    if (!element || !data || !mockup || !size) return null;
    // A place being tried on this element goes before the stored one, so the marks keep up with a
    // drag.
    const tried = this.#preview.place();
    return printOnPage(element, mockup, size, tried && tried.id === element.id ? tried.place : data.place);
  }

  #press(press: PointerEvent): Drag | null {
    const element = this.#page.activeObject();
    const { canvas } = this.#page;
    const isPlain = press.button === 0 && !press.shiftKey && !press.ctrlKey && !press.metaKey;
    if (!canvas || !element || !isPlain || this.adjusting.id() !== element.id) return null;
    // Corners are elements of the page's markup, while a press on the photo lands on the upper
    // canvas.
    const isCorner = (press.target as Element).closest('[data-mockup-corner]') !== null;
    const isOnIt = press.target === canvas.upperCanvasEl && canvas.findTarget(press).target === element;
    // The canvas doesn't hear of a double click whose presses are taken.
    if (isOnIt && this.#isSecond(press) && this.isOpened()) {
      this.adjusting.set(false);
      // An empty drag takes the press without moving the design.
      return {};
    }
    return isCorner || isOnIt ? this.#drag(press, element, isCorner) : null;
  }

  #drag(press: PointerEvent, element: SceneObject, isCorner: boolean): Drag | null {
    const { id } = element;
    // Kept for the whole drag: each move is reckoned from this data and the starting point, so
    // steps don't add up errors.
    const data = mockupData(element);
    const mockup = this.#mockupOf(element);
    if (!id || !data || !mockup) return null;
    const start = this.#board.toPage(press);
    const centre = isCorner ? this.#print(element)?.centre : undefined;
    const placeAt = (at: PhotoPoint): Partial<MockupPlace> => {
      // A corner pressed 50 from the centre and dragged to 75 turns a scale of 1 into 1.5. The
      // centre is the one from the start of the drag.
      if (centre) return { scale: data.place.scale * (distance(at, centre) / distance(start, centre)) };
      const way = wayOnPrint(element, mockup, { x: at.x - start.x, y: at.y - start.y });
      // The way is in print areas: on an area 200 wide on the photo, a drag across 50 of it adds
      // 0.25 to x.
      return { x: data.place.x + way.x, y: data.place.y + way.y };
    };
    let place: Partial<MockupPlace> | null = null;
    return {
      move: (event) => {
        // Once the design has moved, coming back within the stray distance still counts as a move.
        if (!place && distance(event, press) <= STRAY) return;
        place = placeAt(this.#board.toPage(event));
        this.#elements.preview(id, { place });
      },
      end: ({ type }) => {
        // A press that never strayed compares as an empty change, so it draws nothing, just like a
        // drag that ends where it began.
        const isSame =
          JSON.stringify(changedData(data, { place: place ?? {} }).place) === JSON.stringify(data.place);
        if (isSame || type === 'pointercancel') this.#elements.endPreview();
        else void this.#elements.change(id, { place: place! });
      },
    };
  }
}

/**
 * Equal points count as 1 apart, so a press right on the centre doesn't divide by zero and a drag
 * onto it doesn't make the scale zero.
 */
const distance = (one: PhotoPoint, other: PhotoPoint): number =>
  Math.hypot(one.x - other.x, one.y - other.y) || 1;
