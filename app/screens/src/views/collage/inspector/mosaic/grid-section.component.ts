import { Component, computed, inject } from '@angular/core';
import {
  COLLAGE_MOST,
  MOSAIC_MAX,
  MOSAIC_MIN,
  type MosaicArrangement,
} from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageItems } from '../../state/collage-items.ts';
import { CollagePhotos } from '../../state/collage-photos.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { sparePhotos } from '../../state/photo-places.ts';
import { CollageEditing } from '../collage-editing.ts';

const ARRANGEMENTS: readonly { id: MosaicArrangement; name: string; title: string }[] = [
  { id: 'grid', name: 'Grid', title: 'All parts are of one size' },
  { id: 'random', name: 'Mixed', title: 'Large and small parts side by side' },
];
const SIDES = [
  { id: 'rows', name: 'Rows' },
  { id: 'cols', name: 'Columns' },
] as const;

/** How a mosaic is divided among its photos. */
@Component({
  selector: 'pellu-collage-grid',
  imports: [Slider],
  template: `
    @if (editing.mosaic(); as mosaic) {
      <span class="segmented">
        @for (one of arrangements; track one.id) {
          <button
            type="button"
            [title]="one.title"
            [attr.data-mosaic-arrange]="one.id"
            [attr.aria-pressed]="one.id === mosaic.arrange"
            (click)="editing.set({ arrange: one.id })"
          >
            {{ one.name }}
          </button>
        }
      </span>
      @for (side of sides; track side.id) {
        <pellu-slider
          [attr.data-field]="side.id"
          [label]="side.name"
          [min]="least"
          [max]="most"
          [value]="mosaic[side.id]"
          (preview)="divide(side.id, $event, { live: true })"
          (commit)="divide(side.id, $event)"
        />
      }
      <pellu-slider
        label="Gap"
        data-field="gap"
        [max]="widest()"
        [limit]="mostGap"
        [value]="mosaic.gap"
        (preview)="editing.preview({ gap: $event })"
        (commit)="editing.commit({ gap: $event })"
      />
      <div class="pair">
        <button type="button" class="button" data-mosaic-shuffle (click)="edits.shuffle(mosaic.id)">
          Shuffle the grid
        </button>
        @if (canFill()) {
          <button
            type="button"
            class="button"
            title="Photos that no frame here has into the empty parts"
            data-mosaic-fill
            (click)="photos.fillFromUploads(mosaic.id)"
          >
            Fill
          </button>
        }
        @if (mosaic.outline.kind === 'shape') {
          <button
            type="button"
            class="button"
            title="One photo in this shape instead of many"
            data-mosaic-one
            (click)="items.toFrame(mosaic.id)"
          >
            One photo
          </button>
        }
      </div>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class GridSection {
  protected readonly editing = inject(CollageEditing);
  protected readonly edits = inject(CollageEdits);
  protected readonly items = inject(CollageItems);
  protected readonly photos = inject(CollagePhotos);
  readonly #studio = inject(CollageStudio);
  protected readonly arrangements = ARRANGEMENTS;
  protected readonly sides = SIDES;
  protected readonly least = MOSAIC_MIN;
  protected readonly most = MOSAIC_MAX;
  protected readonly mostGap = COLLAGE_MOST.gap;
  protected readonly widest = computed(() => Math.round(60 * this.#studio.unit()));

  protected readonly canFill = computed(() => {
    const project = this.#studio.project();
    const mosaic = this.editing.mosaic();
    return !!project && !!mosaic && !this.edits.mosaicFull(mosaic.id) && sparePhotos(project).length > 0;
  });

  protected divide(side: 'rows' | 'cols', count: number, how?: Ending): void {
    const change = { [side]: Math.round(count) };
    if (how?.live) this.editing.preview(change);
    else this.editing.commit(change);
  }
}
