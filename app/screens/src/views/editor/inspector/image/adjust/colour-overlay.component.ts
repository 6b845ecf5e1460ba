import { Component, inject, input } from '@angular/core';
import type { Adjustments } from '../../../page/pixels/adjustments.ts';
import { PictureAdjustments } from '../../../page/pictures/picture-adjustments.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { OVERLAY_MODES } from './overlay-modes.table.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** A colour over the whole picture. */
@Component({
  selector: 'pellu-colour-overlay',
  imports: [ColorField, ModelValue, Slider],
  template: `
    <label class="line">
      Colour overlay
      <input #on type="checkbox" role="switch" [pelluValue]="tint().on" (change)="set({ on: on.checked })" />
    </label>
    @if (tint().on) {
      <div class="settings">
        <div class="line">
          Colour
          <pellu-color-field
            [compact]="true"
            [showPalette]="false"
            [value]="tint().color"
            (preview)="set({ color: $event }, { live: true })"
            (commit)="set({ color: $event })"
          />
        </div>
        <label class="line">
          Mode
          <select #mode [pelluValue]="tint().mode" (change)="set({ mode: mode.value })">
            @for (group of modes; track group.label) {
              <optgroup [label]="group.label">
                @for (one of group.modes; track one.value) {
                  <option [value]="one.value">{{ one.label }}</option>
                }
              </optgroup>
            }
          </select>
        </label>
        <pellu-slider
          label="Opacity"
          unit="%"
          [max]="1"
          [step]="0.01"
          [scale]="100"
          [value]="tint().alpha"
          (preview)="set({ alpha: $event }, { live: true })"
          (commit)="set({ alpha: $event })"
        />
      </div>
    }
  `,
  styleUrls: ['../../shared/panel.css', './settings.css'],
})
export class ColourOverlay {
  readonly tint = input.required<Adjustments['tint']>();
  readonly #pictureAdjustments = inject(PictureAdjustments);
  protected readonly modes = OVERLAY_MODES;

  protected set(tint: Partial<Adjustments['tint']>, how?: Ending): void {
    this.#pictureAdjustments.setAdjustments({ tint }, how);
  }
}
