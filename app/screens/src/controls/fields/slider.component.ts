import { Component, computed, input, output } from '@angular/core';
import { ModelValue } from './model-value.ts';
import { NumKeys } from './num-keys.ts';
import { clamp, roundTo, typedNumber } from '../words-and-numbers/rounding.ts';
import { ScrubLabel, type Scrubbed } from './scrub-label.ts';

/**
 * A slider with its name and a number field. `preview` while it moves: update the canvas, record nothing.
 * `commit` when it settles or a number was typed: one undo step. The owner feeds both back into `value`.
 * With the class `inline` all of it stands in one line, for rows; `unnamed` where the row has its name.
 */
@Component({
  selector: 'pellu-slider',
  imports: [ModelValue, NumKeys, ScrubLabel],
  template: `
    <span class="head">
      <span
        class="name"
        [pelluScrub]="reading()"
        [scrubStep]="shown(step())"
        [scrubMin]="shown(min())"
        [scrubMax]="shown(highest())"
        (scrubbed)="dragged($event)"
        >{{ label() }}</span
      >
      <span class="field-frame">
        <input
          type="text"
          inputmode="decimal"
          class="number"
          [attr.aria-label]="label() || null"
          [attr.data-unit]="unit()"
          [attr.min]="shown(min())"
          [attr.max]="shown(highest())"
          [pelluNumKeys]="shown(step())"
          [pelluValue]="reading()"
          [disabled]="disabled()"
          (change)="typed($event)"
        />
        @if (unit()) {
          <span>{{ unit() }}</span>
        }
      </span>
    </span>
    <input
      type="range"
      [class]="cls()"
      [attr.aria-label]="label() || null"
      [attr.aria-valuetext]="reading() + unit()"
      [min]="min()"
      [max]="max()"
      [step]="step()"
      [pelluValue]="value()"
      [disabled]="disabled()"
      (input)="preview.emit(position($event))"
      (change)="commit.emit(position($event))"
    />
  `,
  host: { '[class.disabled]': 'disabled()' },
  styles: `
    :host {
      display: block;
    }
    .head {
      display: flex;
      align-items: center;
      gap: var(--space-2);
    }
    :host(.disabled) .field-frame {
      opacity: 0.55;
    }
    .name {
      flex: 1;
      overflow: hidden;
      color: var(--muted);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .field-frame {
      height: 24px;
      transition: opacity var(--quick) var(--ease);
    }
    :host(.inline) {
      display: flex;
      flex: 1;
      gap: var(--space-2);
      align-items: center;
    }
    :host(.inline) .head {
      display: contents;
    }
    :host(.inline) .name {
      flex: 1 0 auto;
      color: var(--ink);
    }
    /* The row around it says its name already. */
    :host(.unnamed) .name {
      display: none;
    }
    :host(.inline) > input {
      flex: 0 1 84px;
      order: 1;
      width: 0;
    }
    :host(.inline) .field-frame {
      order: 2;
    }
    .number {
      width: 40px;
      padding: 0 6px;
      text-align: right;
    }
  `,
})
export class Slider {
  readonly label = input('');
  readonly value = input.required<number>();
  readonly min = input(0);
  readonly max = input(100);
  readonly step = input(1);
  /** How far a typed number may go beyond `max`. */
  readonly limit = input<number | null>(null);
  /** The field shows the value times this: 100 reads a fraction as a percentage. */
  readonly scale = input(1);
  readonly unit = input('');
  readonly decimals = input(0);
  /** A class for the range input, by which one particular slider can be found. */
  readonly cls = input('');
  readonly disabled = input(false);
  readonly preview = output<number>();
  readonly commit = output<number>();

  protected readonly highest = computed(() => Math.max(this.max(), this.limit() ?? this.max()));
  protected readonly reading = computed(() => roundTo(this.value() * this.scale(), this.decimals()));

  protected shown(value: number): number {
    return roundTo(value * this.scale(), 6);
  }

  /** The name was dragged sideways. */
  protected dragged({ value, done }: Scrubbed): void {
    if (!this.disabled()) this[done ? 'commit' : 'preview'].emit(roundTo(value / this.scale(), 6));
  }

  protected position(event: Event): number {
    return (event.target as HTMLInputElement).valueAsNumber;
  }

  // Enter sends a change event too, so listening to both would take every number twice.
  protected typed(event: Event): void {
    const number = typedNumber((event.target as HTMLInputElement).value);
    if (number === null) return this.commit.emit(this.value());
    this.commit.emit(clamp(roundTo(this.#onCircle(number) / this.scale(), 6), this.min(), this.highest()));
  }

  /** A track of degrees that goes all the way round has every angle: 350 is -10 there, and not its end. */
  #onCircle(number: number): number {
    const [from, to] = [this.shown(this.min()), this.shown(this.highest())];
    const goesRound = this.unit() === '°' && to - from >= 359;
    return goesRound && (number < from || number > to)
      ? number - 360 * Math.floor((number - from) / 360)
      : number;
  }
}
