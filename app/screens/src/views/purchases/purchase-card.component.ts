import { Component, computed, input, output } from '@angular/core';
import type { PurchaseItem } from '@vantelle/host-bridge';
import { Icon } from '../../controls/icons/icon.component.ts';
import { DAY } from '../../controls/words-and-numbers/dates.ts';

/** A design that was bought, and the way to have it here. */
@Component({
  selector: 'pellu-purchase-card',
  imports: [Icon],
  template: `
    <div class="picture">
      @if (purchase().thumbnailUrl; as url) {
        <img alt="" draggable="false" [src]="url" (error)="$any($event.target).hidden = true" />
      }
      <pellu-icon name="template" [size]="28" />
    </div>
    <h3 dir="auto" [title]="purchase().title">{{ purchase().title }}</h3>
    @if (facts(); as words) {
      <p class="muted">{{ words }}</p>
    }
    <div class="actions">
      @if (designId(); as id) {
        <!-- It appears under the pointer, where a double click to import presses again. -->
        <button
          type="button"
          class="button"
          [attr.aria-label]="'Open ' + purchase().title"
          data-once
          (click)="show.emit(id)"
        >
          Open
        </button>
      }
      <button
        type="button"
        class="button"
        [class.quiet]="designId()"
        [attr.aria-label]="(importing() ? 'Importing ' : 'Import ') + purchase().title"
        [disabled]="importing()"
        data-once
        (click)="take.emit()"
      >
        {{ importing() ? 'Importing…' : 'Import' }}
      </button>
    </div>
  `,
  styleUrl: './purchase-card.component.css',
})
export class PurchaseCard {
  readonly purchase = input.required<PurchaseItem>();
  readonly importing = input(false);
  /** The design that it has become, while the library has that. */
  readonly designId = input<string>();
  readonly take = output();
  readonly show = output<string>();
  protected readonly facts = computed(() => {
    const day = new Date(this.purchase().purchasedAt ?? NaN);
    const bought = Number.isNaN(day.getTime()) ? '' : `Purchased ${DAY.format(day)}`;
    return [bought, this.designId() ? 'in your designs' : ''].filter(Boolean).join(' · ');
  });
}
