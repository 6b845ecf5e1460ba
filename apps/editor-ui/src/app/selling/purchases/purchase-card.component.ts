import { Component, computed, input, output } from '@angular/core';
import type { PurchaseItem } from '@vantelle/host-bridge';
import { Icon } from '../../ui/icon.component.ts';

const DAY = new Intl.DateTimeFormat('en-US', { dateStyle: 'medium' });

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
    <h3 [title]="purchase().title">{{ purchase().title }}</h3>
    @if (bought(); as day) {
      <p class="muted">Purchased {{ day }}</p>
    }
    @if (designId()) {
      <p>In your designs</p>
    }
    <div class="actions">
      @if (designId(); as id) {
        <button
          type="button"
          class="button"
          [attr.aria-label]="'Open ' + purchase().title"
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
        (click)="$event.detail > 1 || take.emit()"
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
  protected readonly bought = computed(() => {
    const day = new Date(this.purchase().purchasedAt ?? NaN);
    return Number.isNaN(day.getTime()) ? '' : DAY.format(day);
  });
}
