/*
 * Sets the rounding of a box's corners by tile or by slider. A preset holds a share of the largest
 * possible radius, so the same tile gives a small box a smaller radius than a large one. Both
 * controls write through Corners, and the pressed tile is worked out from the radius on the page,
 * not remembered. Without a corners reading the panel is empty.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Corners } from '../../../page/shapes/corners.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { realUnits } from '../../../../../controls/words-and-numbers/real-units.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { cornerName, CORNERS, type CornerPreset } from './corners.table.ts';

/** How round the corners of a box are. */
@Component({
  selector: 'pellu-corners-panel',
  imports: [Slider],
  template: `
    @if (corners(); as corners) {
      <div class="tiles">
        @for (one of presets; track one.id) {
          <button
            type="button"
            [attr.data-corners]="one.id"
            [attr.aria-pressed]="one.name === name()"
            (click)="pageCorners.setCornerRadius(radiusOf(one, corners.max))"
          >
            <i><b [style.border-top-left-radius.px]="one.share * 26"></b></i>
            {{ one.name }}
          </button>
        }
      </div>
      <details #fold (toggle)="advanced.set(fold.open)">
        <summary>Advanced: exact rounding</summary>
        @if (advanced()) {
          <pellu-slider
            label="Rounding"
            [max]="corners.max"
            [unit]="units().unit"
            [scale]="units().perPx"
            [decimals]="units().decimals"
            [value]="corners.radius"
            (preview)="pageCorners.setCornerRadius($event, { live: true })"
            (commit)="pageCorners.setCornerRadius($event)"
          />
          @if (corners.radius >= corners.max) {
            <p class="hint">The corners can’t get rounder than this.</p>
          }
          <p class="hint">Or drag the handle inside the top-left corner on the page.</p>
        }
      </details>
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    b {
      width: 26px;
      height: 26px;
      margin: 8px 0 0 8px;
      border: solid var(--ink);
      border-width: 2px 0 0 2px;
    }
  `,
})
export class CornersPanel {
  readonly #store = inject(DesignStore);
  protected readonly page = inject(OpenPage);
  protected readonly pageCorners = inject(Corners);
  protected readonly presets = CORNERS;
  /**
   * Follows the fold, so the slider exists only while it is open.
   */
  protected readonly advanced = signal(false);
  /**
   * Just for showing: the slider's value and its upper limit stay in the numbers of the page.
   */
  protected readonly units = computed(() => realUnits(this.#store.document()));
  protected readonly corners = computed(() => this.page.selection()?.corners);
  /**
   * A radius within 1 of a preset bears its name. With a max of 60, Soft is at 9, so 8 to 10 are
   * Soft, while 12 is 'Your own' and no tile is pressed.
   */
  protected readonly name = computed(() => cornerName(this.corners()));
  /**
   * Gives whole numbers: a share of 0.15 of 45 is 6.75 and becomes 7. Rounding moves it by half at
   * the most, which is within what cornerName allows.
   */
  protected readonly radiusOf = ({ share }: CornerPreset, max: number): number => Math.round(share * max);
}
