import {
  afterNextRender,
  computed,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';
import { stretchBetween, type GridShape } from '../../controls/lists/grid-stretch.ts';

/** How far beyond the window things are drawn, and in which steps that is looked at. */
const BEYOND = 600;
const STEP = 100;

interface Place {
  width: number;
  top: number;
  bottom: number;
}

const isSame = (one: Place, other: Place): boolean =>
  one.width === other.width && one.top === other.top && one.bottom === other.bottom;

/**
 * A grid of any length, of which only what is near the window exists:
 *
 *     <ul #near="near" [pelluNearOnly]="files()" [shape]="squares">
 *       @for (file of near.drawn(); track file.hash) { <li>…</li> }
 *     </ul>
 */
@Directive({
  selector: 'ul[pelluNearOnly]',
  exportAs: 'near',
  host: {
    tabindex: '-1',
    '[style.display]': '"grid"',
    '[style.outline]': '"none"',
    '[style.grid-template-columns]': '"repeat(" + grid().columns + ", minmax(0, 1fr))"',
    '[style.grid-auto-rows.px]': 'grid().height',
    '[style.gap.px]': 'grid().gap',
    '[style.padding]': 'stretch().above + "px 0 " + stretch().below + "px"',
  },
})
export class NearOnly<Item> {
  readonly pelluNearOnly = input.required<readonly Item[]>();
  /** How the things fill a width. */
  readonly shape = input.required<(width: number) => GridShape>();
  readonly #list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #place = signal<Place>({ width: 0, top: 0, bottom: 0 }, { equal: isSame });

  protected readonly grid = computed(() => this.shape()(this.#place().width));
  protected readonly stretch = computed(() => {
    const { width, top, bottom } = this.#place();
    const count = width ? this.pelluNearOnly().length : 0;
    return stretchBetween(this.grid(), count, top - BEYOND, bottom + BEYOND);
  });
  readonly drawn = computed(() => this.pelluNearOnly().slice(this.stretch().first, this.stretch().end));

  constructor() {
    const look = (): void => this.#look();
    const sizes = new ResizeObserver(look);
    afterNextRender(() => {
      look();
      sizes.observe(this.#list);
    });
    // Whatever scrolls around the list moves it.
    document.addEventListener('scroll', look, { capture: true, passive: true });
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      document.removeEventListener('scroll', look, { capture: true });
    });
  }

  #look(): void {
    const { top, width } = this.#list.getBoundingClientRect();
    const from = Math.floor(-top / STEP) * STEP;
    this.#place.set({ width, top: from, bottom: from + innerHeight + STEP });
  }
}

/** Squares of this width at least, two in a row where more don't fit. */
export const squares =
  (least: number, gap = 8) =>
  (width: number): GridShape => {
    const columns = Math.max(2, Math.floor((width + gap) / (least + gap)));
    return { columns, gap, height: Math.max(1, (width - gap * (columns - 1)) / columns) };
  };
