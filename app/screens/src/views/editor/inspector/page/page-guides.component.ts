import { Component, computed, inject, signal } from '@angular/core';
import { GuideLines } from '../../page/sheet/guides.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { MOST_GRID_PARTS, PAGE_GRID } from '../../page/sheet/page-grid.ts';
import { preference } from '../../../../services/preferences/preferences.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { fromUnit, realUnits, toUnit } from '../../../../controls/words-and-numbers/real-units.ts';
import { clamp, typedNumber } from '../../../../controls/words-and-numbers/rounding.ts';
import { safeMargin } from './safe-margin.ts';

type Axis = 'v' | 'h';

const AXES: readonly { axis: Axis; sign: string; name: string; title: string }[] = [
  { axis: 'v', sign: '│', name: 'upright', title: 'An upright guide' },
  { axis: 'h', sign: '—', name: 'level', title: 'A level guide' },
];

/** Guides at exact places, and the grid. */
@Component({
  selector: 'pellu-page-guides',
  imports: [Icon, ModelValue],
  template: `
    <h4>Guides</h4>
    <form (submit)="$event.preventDefault(); add(place)">
      <span class="segmented" role="group" aria-label="Direction">
        @for (one of axes; track one.axis) {
          <button
            type="button"
            [title]="one.title"
            [attr.aria-label]="one.title"
            [attr.aria-pressed]="one.axis === axis()"
            (click)="axis.set(one.axis)"
          >
            {{ one.sign }}
          </button>
        }
      </span>
      <label class="field-frame">
        <input #place inputmode="decimal" placeholder="Position" aria-label="Position of the guide" />
        <span>{{ units().unit }}</span>
      </label>
      <button type="submit" class="button">Add</button>
    </form>
    @if (chips().length) {
      <div class="chips">
        @for (guide of chips(); track guide.axis + guide.at) {
          <span class="guide-chip">
            <span aria-hidden="true">{{ guide.sign }}</span> {{ guide.words }}
            <button
              type="button"
              [title]="'Remove the ' + guide.name + ' guide at ' + guide.words"
              (click)="remove(guide)"
            >
              <pellu-icon name="close" [size]="12" />
            </button>
          </span>
        }
        <button type="button" class="button quiet small guides-clear" (click)="keep({ v: [], h: [] })">
          Remove all
        </button>
      </div>
    }
    <div class="ready">
      <button type="button" class="button" title="Two guides through the middle" (click)="addCentre()">
        Centre
      </button>
      <button type="button" class="button" (click)="addMargin()">Add a safe margin</button>
    </div>
    <label class="switch head">
      Grid
      <input
        #shown
        type="checkbox"
        role="switch"
        [pelluValue]="grid().show"
        (change)="grid.set({ ...grid(), show: shown.checked })"
      />
    </label>
    @if (grid().show) {
      <div class="grid">
        <label class="field-frame" title="From one main line to the next">
          <span>Every</span>
          <input
            #every
            inputmode="decimal"
            aria-label="Distance of the grid’s lines"
            [pelluValue]="grid().every[units().unit]"
            (change)="setEvery(every)"
          />
          <span>{{ units().unit }}</span>
        </label>
        <label class="field-frame" title="Finer lines divide each square into so many parts">
          <span>Parts</span>
          <input
            #parts
            inputmode="numeric"
            aria-label="Parts of each square"
            [pelluValue]="grid().divisions"
            (change)="setParts(parts)"
          />
        </label>
      </div>
    }
  `,
  styleUrl: './page-section.css',
  styles: `
    .grid {
      display: grid;
      grid-template-columns: 3fr 2fr;
      gap: var(--space-2);
    }
    .grid span:first-child {
      padding-left: var(--space-2);
    }
    form,
    .ready {
      display: flex;
      gap: var(--space-2);
    }
    .ready > :last-child {
      flex: 1;
    }
    .field-frame {
      flex: 1;
      min-width: 0;
    }
    form input {
      padding-right: 0;
    }
    .chips {
      display: flex;
      flex-wrap: wrap;
      gap: 6px;
    }
    .guide-chip {
      display: inline-flex;
      gap: 2px;
      align-items: center;
      height: 24px;
      padding-left: 10px;
      border-radius: 12px;
      box-shadow: inset 0 0 0 1px var(--line);
      color: var(--muted);
    }
    .guide-chip button {
      display: grid;
      place-content: center;
      width: 24px;
      height: 24px;
    }
  `,
})
export class PageGuides {
  readonly #guideLines = inject(GuideLines);
  readonly #store = inject(DesignStore);
  protected readonly grid = preference(PAGE_GRID);
  protected readonly axes = AXES;
  protected readonly axis = signal<Axis>('v');
  protected readonly units = computed(() => realUnits(this.#store.document()));
  protected readonly chips = computed(() => {
    const guides = this.#guideLines.guides();
    return AXES.flatMap(({ axis, sign, name }) =>
      guides[axis].map((at) => ({
        axis,
        sign,
        name,
        at,
        words: `${toUnit(at, this.units())} ${this.units().unit}`,
      })),
    );
  });

  /** A place beyond the page is its edge. */
  protected add(field: HTMLInputElement): void {
    const design = this.#store.document();
    const typed = typedNumber(field.value, this.units().unit);
    if (!design || typed === null) return;
    const most = this.axis() === 'v' ? design.width : design.height;
    const at = clamp(fromUnit(typed, this.units()), 0, most);
    this.keep({ [this.axis()]: [...this.#guideLines.guides()[this.axis()], at] });
    field.value = '';
  }

  protected remove({ axis, at }: { axis: Axis; at: number }): void {
    this.keep({ [axis]: this.#guideLines.guides()[axis].filter((one) => one !== at) });
  }

  protected addCentre(): void {
    const design = this.#store.document();
    if (design) this.#addTo({ v: [design.width / 2], h: [design.height / 2] });
  }

  protected addMargin(): void {
    const design = this.#store.document();
    if (design) this.#addTo(safeMargin(design, this.units()));
  }

  #addTo(more: { v: readonly number[]; h: readonly number[] }): void {
    const { v, h } = this.#guideLines.guides();
    this.keep({ v: [...new Set([...v, ...more.v])], h: [...new Set([...h, ...more.h])] });
  }

  protected setEvery(field: HTMLInputElement): void {
    const { every } = this.grid();
    const { unit } = this.units();
    const distance = typedNumber(field.value, unit);
    if (distance !== null && distance > 0)
      this.grid.set({ ...this.grid(), every: { ...every, [unit]: distance } });
    field.value = String(this.grid().every[unit]);
  }

  protected setParts(field: HTMLInputElement): void {
    const parts = typedNumber(field.value);
    if (parts !== null)
      this.grid.set({ ...this.grid(), divisions: clamp(Math.round(parts), 1, MOST_GRID_PARTS) });
    field.value = String(this.grid().divisions);
  }

  protected keep(guides: { v?: number[]; h?: number[] }): void {
    this.#guideLines.setGuides({ ...guides, show: true });
    this.#guideLines.keepGuides();
  }
}
