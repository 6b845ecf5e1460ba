/*
 * Shows a switch for the glow of the selected element and, while it is on, its colour, opacity and
 * size. Values flow down from the page's selection through the glow signal, and changes go back
 * through setGlow, so the component keeps no copy of its own. A drag calls setGlow with live set,
 * and the closing commit calls it again without.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { growthOf } from '../../../page/paint/effect-presets.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { fineUnit } from './fine-unit.ts';

/** The light round the chosen element. */
@Component({
  selector: 'pellu-glow',
  imports: [ColorField, ModelValue, Slider],
  template: `
    @if (glow(); as glow) {
      <label class="switch">
        Outer glow
        <input
          #on
          type="checkbox"
          role="switch"
          [pelluValue]="glow.on"
          (change)="elementEffects.setGlow({ on: on.checked })"
        />
      </label>
      @if (glow.on) {
        <pellu-color-field
          [showPalette]="false"
          [value]="glow.color"
          [alpha]="glow.opacity"
          (preview)="elementEffects.setGlow({ color: $event }, { live: true })"
          (commit)="elementEffects.setGlow({ color: $event })"
          (alphaChange)="elementEffects.setGlow({ opacity: $event })"
        />
        <pellu-slider
          label="Size"
          [min]="fine().pixel"
          [max]="150 * fine().pixel"
          [step]="fine().pixel"
          [unit]="fine().unit"
          [scale]="fine().scale"
          [decimals]="fine().decimals"
          [value]="glow.size"
          (preview)="elementEffects.setGlow({ size: $event }, { live: true })"
          (commit)="elementEffects.setGlow({ size: $event })"
        />
      }
    }
  `,
  styleUrl: './effects.css',
})
export class Glow {
  protected readonly page = inject(OpenPage);
  protected readonly elementEffects = inject(ElementEffects);
  /**
   * Runs in a field initialiser because fineUnit calls inject. Its pixel sets the ends and the
   * step of the size slider: with a pixel of 0.5 the slider runs from 0.5 to 75 in steps of 0.5.
   */
  protected readonly fine = fineUnit(growthOf);
  /**
   * Undefined without a selection, and then the template draws nothing, not even the switch.
   */
  protected readonly glow = computed(() => this.page.selection()?.effects.glow);
}
