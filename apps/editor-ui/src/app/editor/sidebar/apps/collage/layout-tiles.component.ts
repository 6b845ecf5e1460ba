import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { COLLAGE_LAYOUTS, LAYOUT_GROUPS } from '@vantelle/design-format/collage/layouts.table';
import { ChipRow } from '../../../../ui/chip-row.ts';
import { counted } from '../../../../ui/counted.ts';
import { EdgeScroll } from '../../../../ui/edge-scroll.ts';
import { CollageActions } from './collage-actions.ts';
import { CollageTarget } from './collage-target.component.ts';
import { PHOTO_COUNTS, suiting, type PhotoCount } from './layout-filters.ts';
import { LayoutThumb } from './layout-thumb.component.ts';

const AT_ONCE = 12;

/** Layouts to choose from: for the chosen collage, or for a new one. */
@Component({
  selector: 'pellu-layout-tiles',
  imports: [ChipRow, EdgeScroll, CollageTarget, LayoutThumb],
  template: `
    <pellu-collage-target />
    <div class="chips" role="group" aria-label="Number of photos" pelluChipRow pelluEdgeScroll="fade">
      @for (one of counts; track one.id) {
        <button
          type="button"
          class="chip"
          [attr.data-layout-count]="one.id"
          [attr.aria-pressed]="one === count()"
          (click)="count.set(one)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    <div class="chips" role="group" aria-label="Kinds of layouts" pelluChipRow pelluEdgeScroll="fade">
      @for (one of groups; track one.id) {
        <button
          type="button"
          class="chip"
          [attr.data-layout-group]="one.id ?? 'all'"
          [attr.aria-pressed]="one.id === group()"
          (click)="group.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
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
  protected readonly groups = [{ id: null, name: 'All' }, ...LAYOUT_GROUPS] as const;
  protected readonly atOnce = AT_ONCE;
  protected readonly count = signal<PhotoCount>(PHOTO_COUNTS[0]);
  protected readonly group = signal<string | null>(null);
  protected readonly fitting = computed(() =>
    suiting(COLLAGE_LAYOUTS, this.page(), this.count(), this.group()),
  );
  /** Another filter begins at the top. */
  protected readonly limit = linkedSignal({ source: this.fitting, computation: () => AT_ONCE });
  protected readonly shown = computed(() => this.fitting().slice(0, this.limit()));
  protected readonly left = computed(() => this.fitting().length - this.shown().length);
}
