/*
 * Offers a switch for the gradient of the selected picture and, once it is on, the shared gradient
 * editor in its exact mode. The switch writes through the same Gradients service as the nested
 * editor, and both read the gradient from the page's selection, so neither has to pass it to the
 * other.
 */
import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Gradients } from '../../../page/effects/gradients.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { ElementGradient } from '../element-gradient.component.ts';

/** A gradient over the pixels of the chosen picture. */
@Component({
  selector: 'pellu-gradient-layer',
  imports: [ElementGradient, ModelValue],
  template: `
    @if (gradient(); as gradient) {
      <label class="switch">
        Gradient
        <input
          #on
          type="checkbox"
          role="switch"
          [pelluValue]="gradient.on"
          (change)="gradients.setGradient({ on: on.checked })"
        />
      </label>
      @if (gradient.on) {
        <pellu-element-gradient exact />
        <p class="hint">Laid over the picture's visible pixels; transparent areas stay transparent.</p>
      }
    }
  `,
  styleUrl: './effects.css',
})
export class GradientLayer {
  protected readonly page = inject(OpenPage);
  protected readonly gradients = inject(Gradients);
  /**
   * Undefined when nothing is selected, which hides the switch as well as the editor.
   */
  protected readonly gradient = computed(() => this.page.selection()?.effects.gradient);
}
