/*
 * Lists the shadows of the selected element with colour, offset and blur controls for each one.
 * The first shadow doubles as the main switch: while it is off, the controls of the others and the
 * add button are hidden too. Later shadows get a head of their own, numbered from their index plus
 * one, so index 1 reads as Shadow 2. Each control hands that index to ElementEffects, which makes
 * the change; the list is then read again from the selection.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { growthOf } from '../../../page/paint/effect-presets.ts';
import { ColorField } from '../../../../../controls/colour/color-field.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { fineUnit } from './fine-unit.ts';
import { LayerHead } from './layer-head.component.ts';
import { OffsetFields } from './offset-fields.component.ts';

/** The shadows of the chosen element, the one nearest to it first. */
@Component({
  selector: 'pellu-shadows',
  imports: [ColorField, LayerHead, ModelValue, OffsetFields, Slider],
  template: `
    @if (layers()[0]?.shadow; as first) {
      <label class="switch">
        Shadow
        <input
          #on
          type="checkbox"
          role="switch"
          [pelluValue]="first.enabled"
          (change)="elementEffects.setShadowAt(0, { enabled: on.checked })"
        />
      </label>
      @if (first.enabled) {
        @for (layer of layers(); track layer.index) {
          @if (layer.index) {
            <pellu-layer-head
              what="Shadow"
              [number]="layer.index + 1"
              [on]="layer.shadow.enabled"
              (toggle)="elementEffects.setShadowAt(layer.index, { enabled: !layer.shadow.enabled })"
              (move)="elementEffects.moveShadow(layer.index, $event)"
              (remove)="elementEffects.removeShadow(layer.index)"
            />
          }
          <pellu-color-field
            [class.off]="!layer.shadow.enabled"
            [showPalette]="false"
            [value]="layer.shadow.color"
            [alpha]="layer.shadow.opacity"
            (preview)="elementEffects.setShadowAt(layer.index, { color: $event }, { live: true })"
            (commit)="elementEffects.setShadowAt(layer.index, { color: $event })"
            (alphaChange)="elementEffects.setShadowAt(layer.index, { opacity: $event })"
          />
          <pellu-offset-fields
            [class.off]="!layer.shadow.enabled"
            [at]="layer.shadow"
            [pixel]="fine().pixel"
            (moved)="elementEffects.setShadowAt(layer.index, $event)"
          />
          <pellu-slider
            label="Blur"
            [max]="100 * fine().pixel"
            [step]="fine().pixel"
            [class.off]="!layer.shadow.enabled"
            [unit]="fine().unit"
            [scale]="fine().scale"
            [decimals]="fine().decimals"
            [value]="layer.shadow.blur"
            (preview)="elementEffects.setShadowAt(layer.index, { blur: $event }, { live: true })"
            (commit)="elementEffects.setShadowAt(layer.index, { blur: $event })"
          />
        }
        <button type="button" class="button small" (click)="elementEffects.addShadow()">+ Add shadow</button>
      }
    }
  `,
  styleUrl: './effects.css',
})
export class Shadows {
  protected readonly page = inject(OpenPage);
  /**
   * Calls with live set come from a drag that is still going on; the commit that follows leaves it
   * out. Offsets and switches have no preview and are written at once.
   */
  protected readonly elementEffects = inject(ElementEffects);
  /**
   * Shared by the offset fields and the blur slider, so both convert with the same pixel. With a
   * pixel of 0.5, blur goes up to 50, and a kept offset of 10 shows as 20; typing 20 stores 10
   * again.
   */
  protected readonly fine = fineUnit(growthOf);
  /** With their place in the list. */
  protected readonly layers = computed(() =>
    (this.page.selection()?.effects.shadows ?? []).map((shadow, index) => ({ shadow, index })),
  );
}
