import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Styling } from '../../../page/looks/styling.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { blendGroupsWith } from '../../../../../controls/colour/blend-modes.table.ts';

/** How much of what is chosen shows, and how it mixes with what lies below. */
@Component({
  selector: 'pellu-blending',
  imports: [ModelValue, Slider],
  template: `
    @if (page.selection(); as chosen) {
      <pellu-slider
        label="Opacity"
        [max]="1"
        [step]="0.01"
        [scale]="100"
        unit="%"
        [value]="chosen.opacity"
        (preview)="styling.applyEach({ opacity: $event }, { live: true })"
        (commit)="styling.applyEach({ opacity: $event })"
      />
      <button
        type="button"
        class="button small"
        [disabled]="chosen.opacity >= 1"
        (click)="styling.applyEach({ opacity: 1 })"
      >
        Reset to 100%
      </button>
      <label class="field row">
        <span>Blend mode</span>
        <select data-blend #blend [pelluValue]="chosen.blend.op" (change)="mix(blend.value)">
          @for (group of groups(); track group.label) {
            <optgroup [label]="group.label">
              @for (mode of group.modes; track mode.value) {
                <option [value]="mode.value">{{ mode.label }}</option>
              }
            </optgroup>
          }
        </select>
      </label>
      @if (!isVideo()) {
        <label class="field row">
          <span>In download</span>
          <select
            data-download
            #download
            [pelluValue]="chosen.blend.download ?? ''"
            (change)="cutOut(download.value === 'destination-out')"
          >
            <option value="">None</option>
            <option value="destination-out">Cut out (destination-out)</option>
          </select>
        </label>
        <small>
          "In download" applies to a PNG exported with a transparent background, and to files for cutting.
        </small>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
    select {
      width: 136px;
    }
    small {
      color: var(--muted);
      font-size: var(--type-small);
    }
  `,
})
export class Blending {
  protected readonly page = inject(OpenPage);
  protected readonly styling = inject(Styling);
  readonly #store = inject(DesignStore);
  protected readonly isVideo = computed(() => this.#store.isVideo());

  protected readonly groups = computed(() => blendGroupsWith(this.page.selection()!.blend.op));

  protected mix(mode: string): void {
    this.styling.setBlendMode(mode as GlobalCompositeOperation);
  }

  protected cutOut(on: boolean): void {
    this.styling.setDownloadBlendMode(on ? 'destination-out' : null);
  }
}
