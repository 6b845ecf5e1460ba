import { Component, input, output } from '@angular/core';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../../controls/fields/num-keys.ts';
import { typedNumber } from '../../../../../controls/words-and-numbers/rounding.ts';

/** How far a shadow lies from its element, in page pixels. */
@Component({
  selector: 'pellu-offset-fields',
  imports: [ModelValue, NumKeys],
  template: `
    <label class="field-frame">
      X
      <input
        #x
        inputmode="decimal"
        pelluNumKeys
        [pelluValue]="shown(at().x)"
        (change)="moved.emit({ x: read(x) })"
      />
    </label>
    <label class="field-frame">
      Y
      <input
        #y
        inputmode="decimal"
        pelluNumKeys
        [pelluValue]="shown(at().y)"
        (change)="moved.emit({ y: read(y) })"
      />
    </label>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-2);
    }
    label {
      padding-left: var(--space-2);
    }
  `,
})
export class OffsetFields {
  /** In the element's own units. */
  readonly at = input.required<{ x: number; y: number }>();
  /** A pixel of the page in those units. */
  readonly pixel = input.required<number>();
  readonly moved = output<{ x?: number; y?: number }>();

  protected shown(length: number): number {
    return Math.round(length / this.pixel());
  }

  /** An empty field is no distance. */
  protected read(field: HTMLInputElement): number {
    return (typedNumber(field.value) ?? 0) * this.pixel();
  }
}
