/*
 * Shows one angle on a dial and in a text field, both in style sheet degrees, while the owner
 * deals only in the engine's. `shown` converts on the way in and engineAngle on the way out. The
 * dial sends previews and commits; typing only commits.
 */
import { Component, computed, input, output } from '@angular/core';
import { AngleDial } from './angle-dial.component.ts';
import { cssAngle, engineAngle } from '../colour.ts';
import { ModelValue } from '../../fields/model-value.ts';
import { NumKeys } from '../../fields/num-keys.ts';
import { typedNumber } from '../../words-and-numbers/rounding.ts';

/** A gradient's angle on a dial and as a number. In and out it counts as the canvas engine does. */
@Component({
  selector: 'pellu-angle-field',
  imports: [AngleDial, ModelValue, NumKeys],
  template: `
    <pellu-angle-dial
      [value]="shown()"
      (preview)="preview.emit(engineAngle($event))"
      (commit)="commit.emit(engineAngle($event))"
    />
    <span class="field-frame">
      <input
        type="text"
        inputmode="numeric"
        class="number"
        aria-label="Angle in degrees"
        pelluNumKeys
        data-unit="°"
        [pelluValue]="shown()"
        (change)="typed($event)"
      />°
    </span>
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
      align-items: center;
      gap: var(--space-2);
    }
    .field-frame {
      width: 58px;
    }
  `,
})
export class AngleField {
  readonly angle = input.required<number>();
  readonly preview = output<number>();
  readonly commit = output<number>();
  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly engineAngle = engineAngle;
  /**
   * An engine angle of 180 shows as 90.
   */
  protected readonly shown = computed(() => cssAngle(this.angle()));

  protected typed(event: Event): void {
    const degrees = typedNumber((event.target as HTMLInputElement).value);
    // Text that gives no number changes nothing. Any size of number wraps: 450 counts as 90 and
    // leaves as 180.
    if (degrees !== null) this.commit.emit(engineAngle(degrees));
  }
}
