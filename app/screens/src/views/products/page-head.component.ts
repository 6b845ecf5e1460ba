/*
 * Draws the bar on top of a products screen: a back button, the name on one line, and whatever the
 * screen places inside it. It does no navigation of its own; pressing the button sends an event,
 * and the screen that uses it decides what happens, such as asking about unsaved work first.
 */
import { Component, input, output } from '@angular/core';
import { FullNameTip } from '../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../controls/icons/icon.component.ts';

/** The head of a screen below the products' home: the way back, its name, and what can be done with it. */
@Component({
  selector: 'pellu-products-head',
  imports: [FullNameTip, Icon],
  template: `
    <button type="button" class="button quiet" (click)="back.emit()">
      <pellu-icon name="back" [size]="15" />
      Products
    </button>
    <h1 dir="auto" [pelluFullName]="name()">{{ name() }}</h1>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      min-height: var(--control-large);
    }
    /* Its arrow stands at the column's edge. */
    .quiet:first-child {
      margin-left: calc(-1 * var(--space-3));
    }
    h1 {
      overflow: hidden;
      flex: 1;
      padding-left: var(--space-4);
      border-left: 1px solid var(--line);
      font-size: var(--type-large);
      letter-spacing: normal;
      line-height: 20px;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class ProductsHead {
  /**
   * A long name is cut off with an ellipsis, so it is also handed to the full-name tip.
   */
  readonly name = input.required<string>();
  /**
   * Carries no value.
   */
  readonly back = output();
}
