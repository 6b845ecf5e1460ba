import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { COLLAGE_LAYOUTS, LAYOUT_GROUPS } from '@vantelle/design-format/collage/layouts.table';
import { counted } from '../../../../../controls/words-and-numbers/counted.ts';
import { FilterChips } from '../../../../../controls/lists/filter-chips.component.ts';
import { CollageActions } from './collage-actions.ts';
import { CollageTarget } from './collage-target.component.ts';
import { PHOTO_COUNTS, suiting, type PhotoCount } from './layout-filters.ts';
import { LayoutThumb } from './layout-thumb.component.ts';

const AT_ONCE = 12;
const ALL = { id: 'all', name: 'All' };

/** Layouts to choose from: for the chosen collage, or for a new one. */
@Component({
  selector: 'pellu-layout-tiles',
  imports: [CollageTarget, FilterChips, LayoutThumb],
  template: `
    <pellu-collage-target />
    <pellu-filter-chips
      mark="data-layout-count"
      label="Number of photos"
      [choices]="counts"
      [(chosen)]="count"
    />
    <pellu-filter-chips
      mark="data-layout-group"
      label="Kinds of layouts"
      [choices]="groups"
      [(chosen)]="group"
    />
    <div class="layouts">
      @for (layout of shown(); track layout.id) {
        @let photos = counted(layout.frames.length, 'photo');
        <button
          type="button"
          [attr.data-layout]="layout.id"
          [attr.aria-label]="layout.name + ', ' + photos"
          [title]="layout.name + ' · ' + photos"
          [disabled]="collage.busy()"
          [attr.aria-pressed]="layout.id === collage.current()?.layout"
          data-once
          (click)="collage.chooseLayout(layout)"
        >
          <pellu-layout-thumb [layout]="layout" [width]="page().width" [height]="page().height" />
          <small>{{ layout.frames.length }}</small>
        </button>
      } @empty {
        <p class="muted">No layout of this kind has that many photos.</p>
      }
    </div>
    @if (left(); as more) {
      <button type="button" class="button" (click)="limit.set(limit() + atOnce)">
        Show more ({{ more }})
      </button>
    }
  `,
  styleUrl: './collage.css',
})
export class LayoutTiles {
  protected readonly collage = inject(CollageActions);
  protected readonly page = this.collage.page;
  protected readonly counted = counted;
  protected readonly counts = PHOTO_COUNTS;
  protected readonly groups = [ALL, ...LAYOUT_GROUPS];
  protected readonly atOnce = AT_ONCE;
  protected readonly count = signal<PhotoCount>(PHOTO_COUNTS[0]);
  protected readonly group = signal(ALL);
  protected readonly fitting = computed(() =>
    suiting(COLLAGE_LAYOUTS, this.page(), this.count(), this.group() === ALL ? null : this.group().id),
  );
  /** Another filter begins at the top. */
  protected readonly limit = linkedSignal({ source: this.fitting, computation: () => AT_ONCE });
  protected readonly shown = computed(() => this.fitting().slice(0, this.limit()));
  protected readonly left = computed(() => this.fitting().length - this.shown().length);
}
