import { Component, computed, input, output } from '@angular/core';
import { ModelValue } from '../../../controls/model-value.ts';
import { NumKeys } from '../../../controls/num-keys.ts';
import { typedNumber } from '../../../controls/rounding.ts';

/**
 * A number with its name, in one line. What is typed counts when the field is left; the owner holds it to its limits, and
 * the field then shows what was kept.
 */
@Component({
  selector: 'pellu-vnum',
  imports: [ModelValue, NumKeys],
  template: `
    <label [title]="tip()">
      <span>{{ label() }}</span>
      <span class="field-frame">
        <input
          type="text"
          inputmode="decimal"
          class="number"
          [attr.data-field]="name() || null"
          [attr.min]="min()"
          [attr.max]="max()"
          [pelluNumKeys]="step()"
          [pelluValue]="shown()"
          [disabled]="disabled()"
          (change)="send($event)"
        />
        @if (unit()) {
          <span>{{ unit() }}</span>
        }
      </span>
    </label>
  `,
  styles: `
    label {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      justify-content: space-between;
      min-height: var(--control);
      color: var(--muted);
    }
    .field-frame {
      flex: none;
      width: 96px;
    }
  `,
})
export class NumberLine {
  readonly label = input.required<string>();
  readonly value = input.required<number>();
  /** Names the field for whoever drives the studio from outside. */
  readonly name = input('');
  readonly tip = input('');
  readonly unit = input('');
  readonly step = input(1);
  readonly min = input<number>();
  readonly max = input<number>();
  readonly disabled = input(false);
  readonly commit = output<number>();
  /** Nobody sees less than a tenth of a pixel. */
  protected readonly shown = computed(() => {
    const parts = this.unit() === 'px' ? 10 : 1000;
    return Math.round(this.value() * parts) / parts;
  });

  protected send(event: Event): void {
    const number = typedNumber((event.target as HTMLInputElement).value);
    if (number !== null) this.commit.emit(number);
  }
}
