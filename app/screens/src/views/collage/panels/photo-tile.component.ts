import { Component, input, output } from '@angular/core';
import { Icon } from '../../../controls/icons/icon.component.ts';

/** A photo as a small square. A click uses it; what it gives a drag its owner says. */
@Component({
  selector: 'li[pelluPhotoTile]',
  imports: [Icon],
  template: `
    <button
      type="button"
      class="main"
      draggable="true"
      [title]="tip()"
      [attr.aria-label]="used() ? name() + ', in use' : name()"
      (click)="use.emit()"
      (dragstart)="lift($event)"
    >
      @if (address(); as src) {
        <img alt="" decoding="async" draggable="false" [src]="src" />
      } @else {
        <pellu-icon [name]="missing() ? 'warning' : 'image'" [size]="18" />
      }
    </button>
    @if (used()) {
      <i><pellu-icon name="check" [size]="12" /></i>
    }
    <ng-content />
  `,
  styleUrl: './photo-tile.component.css',
})
export class PhotoTile {
  /** Where its picture is; empty while that isn't known, or when it is gone. */
  readonly address = input.required<string>();
  readonly name = input.required<string>();
  readonly tip = input('');
  /** What it gives a drag, and of which kind that is. */
  readonly data = input.required<string>();
  readonly kind = input.required<string>();
  readonly used = input(false);
  readonly missing = input(false);
  readonly use = output();

  protected lift({ dataTransfer }: DragEvent): void {
    dataTransfer!.effectAllowed = 'copy';
    dataTransfer!.setData(this.kind(), this.data());
  }
}
