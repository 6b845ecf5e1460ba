import { Component, computed, inject } from '@angular/core';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import { ModelValue } from '../../../../ui/model-value.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { GradientStopsEditor } from '../../gradient-fill/index.ts';

/** The gradient in place of the chosen element's fill, or over the pixels of a picture. */
@Component({
  selector: 'pellu-element-gradient',
  imports: [GradientStopsEditor, ModelValue, Slider],
  template: `
    @if (gradient(); as gradient) {
      <label class="switch">
        Gradient
        <input
          #on
          type="checkbox"
          role="switch"
          [pelluValue]="gradient.on"
          (change)="bridge.setGradient({ on: on.checked })"
        />
      </label>
      @if (gradient.on) {
        <label class="field row">
          <span>Style</span>
          <select
            #style
            [pelluValue]="isRadial() ? 'radial' : 'linear'"
            (change)="bridge.setGradient({ style: style.value === 'radial' ? 'radial' : 'linear' })"
          >
            <option value="linear">Linear</option>
            <option value="radial">Radial</option>
          </select>
        </label>
        <pellu-gradient-stops />
        <pellu-slider
          [label]="isRadial() ? 'Spread' : 'Angle'"
          [unit]="isRadial() ? '' : '°'"
          [max]="360"
          [value]="gradient.angle"
          (live)="bridge.setGradient({ angle: $event }, false)"
          (commit)="bridge.setGradient({ angle: $event })"
        />
        @if (gradient.opacity !== null && gradient.opacity !== undefined) {
          <pellu-slider
            label="Opacity"
            unit="%"
            [max]="1"
            [step]="0.01"
            [scale]="100"
            [value]="gradient.opacity"
            (live)="bridge.setGradient({ opacity: $event }, false)"
            (commit)="bridge.setGradient({ opacity: $event })"
          />
          <p class="hint">Laid over the picture's visible pixels; transparent areas stay transparent.</p>
        }
      }
    }
  `,
  styleUrl: './effects.css',
})
export class ElementGradientPart {
  protected readonly bridge = inject(CanvasBridge);
  protected readonly gradient = computed(() => this.bridge.selection()?.effects.gradient);
  protected readonly isRadial = computed(() => this.gradient()?.style === 'radial');
}
