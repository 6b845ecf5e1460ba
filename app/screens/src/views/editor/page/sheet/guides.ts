import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { layGuides, paintOverPage, type SceneCanvas } from '@vantelle/canvas-engine';
import { realUnits } from '../../../../controls/words-and-numbers/real-units.ts';
import { PAGE_GRID } from './page-grid.ts';
import { preference } from '../../../../services/preferences/preferences.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { drawGrid, drawGuides, type GridLines, type GuidePlaces } from './page-lines.ts';

export interface Guides extends GuidePlaces {
  /** They are drawn, and can be taken hold of. */
  show: boolean;
  /** What is dragged snaps to them. */
  snap: boolean;
}

const POINTS_PER_INCH = 72;

const isSameGrid = (one: GridLines, other: GridLines): boolean =>
  one.show === other.show && one.major === other.major && one.minor === other.minor;

/** Guides, the line of the bleed and the grid: they lie over the page and are never part of it. */
@Injectable({ providedIn: 'root' })
export class GuideLines implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #design = this.#page.store.document;
  readonly #grid = preference(PAGE_GRID);
  readonly #look = signal({ show: true, snap: true });
  /** Guides that are being dragged, and the stored ones that they stand in for. */
  readonly #moved = signal<{ places: GuidePlaces; from: unknown } | null>(null);
  readonly #stored = computed(() => this.#design()?.grid);

  readonly guides = computed((): Guides => {
    const { places, from } = this.#moved() ?? {};
    const { v = [], h = [] } = (from === this.#stored() ? places : undefined) ?? this.#stored() ?? {};
    return { ...this.#look(), v, h };
  });

  /** The bleed in page pixels; 0 without one. */
  readonly bleedPx = computed(() => {
    const design = this.#design();
    if (!design?.bleed || !(design.bleed_value > 0)) return 0;
    const units = realUnits(design);
    return design.bleed_value * (units.real ? POINTS_PER_INCH / units.finePerPx : design.dpi);
  });

  /** Every other setting, such as the open panel, comes with a new record: the page isn't drawn again for that. */
  readonly gridLines = computed(() => this.#readGridLines(), { equal: isSameGrid });

  constructor() {
    effect(() => {
      this.guides();
      this.bleedPx();
      this.gridLines();
      this.#page.canvas?.requestRenderAll();
    });
  }

  attached(canvas: SceneCanvas): void {
    layGuides(canvas, () => {
      const { show, snap, v, h } = this.guides();
      const { show: hasGrid, major, minor } = this.gridLines();
      return {
        ...(snap && show ? { v, h } : { v: [], h: [] }),
        grid: hasGrid && this.#grid().snap ? minor || major : 0,
      };
    });
    paintOverPage(canvas, (context) => {
      if (this.gridLines().show) drawGrid(context, canvas, this.gridLines());
      if (this.guides().show) drawGuides(context, canvas, this.guides(), this.bleedPx());
    });
  }

  /** Shows guides elsewhere, or not at all, until `keepGuides` or another design. */
  setGuides({ show = this.guides().show, snap = this.guides().snap, v, h }: Partial<Guides>): void {
    this.#look.set({ show, snap });
    if (!v && !h) return;
    const places = { ...this.guides(), ...(v && { v }), ...(h && { h }) };
    this.#moved.set({ places, from: this.#stored() });
  }

  /** Stores the guides in the design as they lie now, as one step. */
  keepGuides(): void {
    this.#page.changeDesign((design) => design.setGrid(this.guides()));
    this.#moved.set(null);
  }

  #readGridLines(): GridLines {
    const { show, every, divisions } = this.#grid();
    const { unit, perPx } = realUnits(this.#design());
    const major = every[unit] / perPx;
    return { show, major, minor: major / divisions };
  }
}
