import { Component, computed, inject, input, output } from '@angular/core';
import type { ProductSlot } from '@vantelle/selling/products/index';
import { PageThumbs } from '../library/index.ts';
import { ModelValue } from '../../controls/fields/model-value.ts';
import { DesignRows } from './design-rows.ts';
import { DesignSelect } from './design-select.component.ts';

/** One side of a product with what is printed on it. What stands inside follows its buttons. */
@Component({
  selector: 'pellu-artwork-row',
  imports: [DesignSelect, ModelValue],
  host: { '[attr.data-position]': 'side().position' },
  templateUrl: './artwork-row.component.html',
  styleUrl: './artwork-row.component.css',
})
export class ArtworkRow {
  readonly side = input.required<ProductSlot>();
  /** What is printed there; the page is counted from 1. */
  readonly placed = input<{ designId: string; page?: number }>();
  /** Another design's id; empty to print nothing. */
  readonly chosen = output<string>();
  readonly pageChosen = output<number>();
  /** The design's id: the person wants to change it. */
  readonly edit = output<string>();
  readonly #designs = inject(DesignRows);
  readonly #thumbs = inject(PageThumbs);
  protected readonly design = computed(() => this.#designs.of(this.placed()?.designId ?? ''));
  protected readonly page = computed(() => this.placed()?.page ?? 1);
  protected readonly picture = computed(() => this.#thumbs.of(this.design(), this.page()));
  protected readonly pages = computed(() =>
    Array.from({ length: this.design()?.pageCount ?? 0 }, (_, index) => index + 1),
  );
}
