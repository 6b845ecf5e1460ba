/*
 * Draws a row with a checkbox, two arrows and a bin, and only reports what was pressed. It changes
 * nothing itself: the parent hands in the number and the state, and carries out the toggle, move
 * or removal.
 */
import { Component, input, output } from '@angular/core';
import { Icon } from '../../../../../controls/icons/icon.component.ts';

/** The head of one more outline or shadow: whether it shows, its place among the others, and the way to remove it. */
@Component({
  selector: 'pellu-layer-head',
  imports: [Icon],
  template: `
    <label>
      <input
        type="checkbox"
        [title]="'Switch this ' + what().toLowerCase() + (on() ? ' off' : ' on')"
        [checked]="on()"
        (change)="toggle.emit()"
      />
      {{ what() }} {{ number() }}
    </label>
    <button type="button" class="icon-button small" title="Nearer to the element" (click)="move.emit(-1)">
      ↓
    </button>
    <button type="button" class="icon-button small" title="Farther from the element" (click)="move.emit(1)">
      ↑
    </button>
    <button
      type="button"
      class="icon-button small"
      [title]="'Remove ' + what().toLowerCase() + ' ' + number()"
      (click)="remove.emit()"
    >
      <pellu-icon name="bin" [size]="14" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }
    label {
      flex: 1;
    }
  `,
})
export class LayerHead {
  readonly what = input.required<'Stroke' | 'Shadow'>();
  readonly number = input.required<number>();
  readonly on = input.required<boolean>();
  /**
   * Carries no value, so the parent has to flip the state that it passed in as on.
   */
  readonly toggle = output();
  /**
   * A step in a list that starts nearest to the element: -1 goes nearer, 1 farther away.
   */
  readonly move = output<1 | -1>();
  readonly remove = output();
}
