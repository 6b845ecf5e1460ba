import { Component, computed, input, output, signal } from '@angular/core';
import { COLLAGE_LAYOUTS, LAYOUT_FAMILIES, type DressedLayout } from '@vantelle/design-format/collage/index';
import { LayoutPicture } from './layout-picture.component.ts';

/** As many as a wide window has in two rows. */
const AT_FIRST = 18;

/** How many photos a layout has room for, in words; nothing where photos fill a number or a shape. */
const countWords = ({ frames }: DressedLayout): string => (frames.length ? String(frames.length) : '');

/** The first layouts of each family by turns, so that the first rows show how different they are. */
function byTurns(layouts: readonly DressedLayout[]): DressedLayout[] {
  const families = [...Map.groupBy(layouts, ({ group }) => group).values()];
  const longest = Math.max(0, ...families.map(({ length }) => length));
  return Array.from({ length: longest }, (_, place) =>
    families.flatMap((family) => family[place] ?? []),
  ).flat();
}

/** Layouts to choose from, in the shape of the collage that they are for. */
@Component({
  selector: 'pellu-layout-choice',
  imports: [LayoutPicture],
  template: `
    <div class="chips" role="group" aria-label="Kinds of layouts">
      @for (one of families; track one.id) {
        <button
          type="button"
          class="chip"
          [class.on]="one.id === family()"
          [attr.aria-pressed]="one.id === family()"
          (click)="family.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    <div class="layouts">
      @for (layout of shown(); track layout.id) {
        <button
          type="button"
          [attr.data-layout]="layout.id"
          [disabled]="busy()"
          [attr.aria-pressed]="current() === null ? null : layout.id === current()"
          (click)="$event.detail > 1 || pick.emit(layout)"
        >
          <span class="picture" [style.--aspect]="width() / height()">
            <pellu-layout-picture [layout]="layout" [width]="width()" [height]="height()" />
          </span>
          <span class="name"> {{ layout.name }} <b>{{ countOf(layout) }}</b> </span>
        </button>
      }
    </div>
    @if (family() === '' && !all()) {
      <button type="button" class="button" (click)="all.set(true)">Show all layouts</button>
    }
  `,
  styleUrl: './layout-choice.component.css',
})
export class LayoutChoice {
  readonly width = input.required<number>();
  readonly height = input.required<number>();
  readonly busy = input(false);
  /** The layout that the collage has; null for one that is to be made. */
  readonly current = input<string | null>(null);
  readonly pick = output<DressedLayout>();
  protected readonly families = [{ id: '', name: 'All' }, ...LAYOUT_FAMILIES];
  protected readonly family = signal('');
  protected readonly all = signal(false);
  protected readonly countOf = countWords;
  protected readonly shown = computed(() => {
    if (this.family()) return COLLAGE_LAYOUTS.filter(({ group }) => group === this.family());
    return this.all() ? COLLAGE_LAYOUTS : byTurns(COLLAGE_LAYOUTS).slice(0, AT_FIRST);
  });
}
