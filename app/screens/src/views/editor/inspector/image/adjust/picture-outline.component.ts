import { Component, inject, input } from '@angular/core';
import type { Adjustments } from '../../../page/pixels/adjustments.ts';
import { PictureAdjustments } from '../../../page/pictures/picture-adjustments.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** A line round what a picture shows, as stickers have it. */
@Component({
  selector: 'pellu-picture-outline',
  imports: [ColorField, ModelValue, Slider],
  template: `
    <label class="line">
      Cut-out stroke
      <input
        #on
        type="checkbox"
        role="switch"
        [pelluValue]="outline().on"
        (change)="set({ on: on.checked })"
      />
    </label>
    @if (outline().on) {
      <div class="settings">
        <p class="hint">Traces the picture’s transparent edge. Needs a PNG with a transparent background.</p>
        <pellu-slider
          label="Width"
          unit="px"
          [min]="1"
          [value]="outline().width"
          (preview)="set({ width: $event }, { live: true })"
          (commit)="set({ width: $event })"
        />
        <div class="line">
          Colour
          <pellu-color-field
            [compact]="true"
            [showPalette]="false"
            [value]="outline().color"
            (preview)="set({ color: $event }, { live: true })"
            (commit)="set({ color: $event })"
          />
        </div>
      </div>
    }
  `,
  styleUrls: ['../../shared/panel.css', './settings.css'],
})
export class PictureOutline {
  readonly outline = input.required<Adjustments['outline']>();
  readonly #pictureAdjustments = inject(PictureAdjustments);

  protected set(outline: Partial<Adjustments['outline']>, how?: Ending): void {
    this.#pictureAdjustments.setAdjustments({ outline }, how);
  }
}
