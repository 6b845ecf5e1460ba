import { Component, computed, input, output, signal } from '@angular/core';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../controls/fields/num-keys.ts';
import { ScrubLabel, type Scrubbed } from '../../../controls/fields/scrub-label.ts';
import { typedNumber } from '../../../controls/words-and-numbers/rounding.ts';

/**
 * A number with its name, in one line. What is typed counts when the field is left; the owner holds it to its limits, and
 * the field then shows what was kept.
 */
@Component({
  selector: 'pellu-vnum',
  imports: [ModelValue, NumKeys, ScrubLabel],
  template: `
    <label [title]="tip()">
      <span
        [pelluScrub]="value()"
        [scrubStep]="step()"
        [scrubMin]="min() ?? null"
        [scrubMax]="max() ?? null"
        (scrubbed)="drag($event)"
        >{{ label() }}</span
      >
      <span class="field-frame">
        <input
          type="text"
          inputmode="decimal"
          class="number"
          [attr.data-field]="name() || null"
          [attr.data-unit]="unit()"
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
  /** Null where the chosen things differ. */
  readonly value = input.required<number | null>();
  /** Names the field for whoever drives the studio from outside. */
  readonly name = input('');
  readonly tip = input('');
  readonly unit = input('');
  readonly step = input(1);
  readonly min = input<number>();
  readonly max = input<number>();
  readonly disabled = input(false);
  /** While the name is dragged. */
  readonly preview = output<number>();
  readonly commit = output<number>();
  readonly #dragged = signal<number | null>(null);
  /** Nobody sees less than a tenth of a pixel. */
  protected readonly shown = computed(() => {
    const parts = this.unit() === 'px' ? 10 : 1000;
    const value = this.#dragged() ?? this.value();
    return value === null ? '' : Math.round(value * parts) / parts;
  });

  protected drag({ value, done }: Scrubbed): void {
    if (this.disabled()) return;
    this.#dragged.set(done ? null : value);
    if (done) this.commit.emit(value);
    else this.preview.emit(value);
  }

  protected send(event: Event): void {
    const number = typedNumber((event.target as HTMLInputElement).value);
    if (number !== null) this.commit.emit(number);
  }
}
