import { Component, inject } from '@angular/core';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../../controls/fields/num-keys.ts';
import { LetterSize } from '../letter-size.ts';

/** The size of the letters, in its row. */
@Component({
  selector: 'pellu-size-control',
  imports: [ModelValue, NumKeys],
  template: `
    <label class="field-frame">
      <input
        #field
        class="number"
        inputmode="decimal"
        aria-label="Size"
        min="1"
        pelluNumKeys
        [attr.data-unit]="size.unit()"
        [pelluValue]="size.shown()"
        (change)="size.type(field.value)"
      />
      <span>{{ size.unit() }}</span>
    </label>
  `,
  styles: `
    .field-frame {
      height: 24px;
    }
    input {
      width: 42px;
      padding: 0 4px 0 6px;
      text-align: right;
    }
  `,
})
export class SizeControl {
  protected readonly size = inject(LetterSize);
}
