import { Component, computed, inject, input, output, signal } from '@angular/core';
import type { LibraryRow } from '@vantelle/host-bridge';
import { InView } from '../../controls/lists/in-view.ts';
import { Modal } from '../../controls/floating/modal.ts';
import { PageThumbs } from './page-thumbs.ts';

/** Every page of a stored design as a small picture, to open the design at one of them. */
@Component({
  selector: 'pellu-design-pages',
  imports: [InView, Modal],
  templateUrl: './design-pages.component.html',
  styleUrl: './design-pages.component.css',
})
export class DesignPages {
  readonly design = input.required<Pick<LibraryRow, 'id' | 'name' | 'cover' | 'pageCount'>>();
  readonly closed = output();
  /** The chosen page, counted from 1. */
  readonly openPage = output<number>();

  protected readonly pages = computed(() =>
    Array.from({ length: this.design().pageCount }, (_, index) => index + 1),
  );
  /** The pages that came near the window. Only their pictures are asked for. */
  readonly #seen = signal<ReadonlySet<number>>(new Set());
  readonly #thumbs = inject(PageThumbs);

  protected see(page: number): void {
    this.#seen.update((seen) => new Set(seen).add(page));
  }

  protected picture(page: number): string | null {
    return this.#seen().has(page) ? this.#thumbs.of(this.design(), page) : null;
  }
}
