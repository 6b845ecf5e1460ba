import { afterNextRender, DestroyRef, ElementRef, inject, Injectable, signal } from '@angular/core';
import type { CatalogueKind } from '@vantelle/design-format/mockup/catalogue.table';

/** Where the person is on the mockups page: they come back there from the editor. */
@Injectable({ providedIn: 'root' })
export class MockupsPlace {
  readonly tab = signal('featured');
  readonly query = signal('');
  /** The featured row that shows whole. */
  readonly whole = signal<string | null>(null);
  readonly kind = signal<CatalogueKind | null>(null);
  readonly style = signal('');
  #scrolled = 0;

  /** Called by the page when it is made: it scrolls to where it was. */
  follow(): void {
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const gone = new AbortController();
    inject(DestroyRef).onDestroy(() => gone.abort());
    afterNextRender(() => {
      const area = page.closest('main');
      if (!area) return;
      area.scrollTop = this.#scrolled;
      area.addEventListener('scroll', () => (this.#scrolled = area.scrollTop), { signal: gone.signal });
    });
  }
}
