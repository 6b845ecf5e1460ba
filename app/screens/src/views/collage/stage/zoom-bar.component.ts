import { Component, computed, inject } from '@angular/core';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { StageView } from './stage-view.ts';

const STEP = 1.25;

/** The collage's size, and how large it is shown. */
@Component({
  selector: 'pellu-collage-zoom',
  imports: [Icon],
  template: `
    <span>{{ view.size().width }} × {{ view.size().height }} px</span>
    <span class="zoom">
      <button type="button" class="icon-button" title="Smaller" (click)="view.zoomBy(1 / step)">
        <pellu-icon name="minus" />
      </button>
      <b data-zoom>{{ shown() }}%</b>
      <button type="button" class="icon-button" title="Larger" (click)="view.zoomBy(step)">
        <pellu-icon name="plus" />
      </button>
      <button
        type="button"
        class="button small quiet"
        title="Show the whole page"
        (click)="studio.zoom.set(1)"
      >
        Fit
      </button>
    </span>
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
      align-items: center;
      justify-content: space-between;
      height: 40px;
      padding: 0 var(--space-3) 0 var(--space-4);
      color: var(--muted);
      font-variant-numeric: tabular-nums;
      white-space: nowrap;
    }
    .zoom {
      display: flex;
      align-items: center;
    }
    b {
      min-width: 40px;
      color: var(--ink);
      font-weight: 500;
      text-align: center;
    }
    .button {
      color: inherit;
    }
  `,
})
export class CollageZoom {
  protected readonly studio = inject(CollageStudio);
  protected readonly view = inject(StageView);
  protected readonly step = STEP;
  /** A hundred: a pixel of the collage is one of the screen. */
  protected readonly shown = computed(() => Math.round(100 / this.view.perPx()));
}
