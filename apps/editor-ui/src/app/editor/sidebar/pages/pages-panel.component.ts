import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { DesignTabs } from '../../../open-designs/index.ts';
import { DesignStore } from '../../../state/design-store.ts';
import { counted } from '../../../ui/counted.ts';
import { PagePictures } from './page-pictures.ts';

/** A picture of every page of the open design; a click on one leads there. */
@Component({
  selector: 'pellu-pages',
  providers: [PagePictures],
  templateUrl: './pages-panel.component.html',
  styleUrl: './pages-panel.component.css',
})
export class PagesPanel {
  /** Several pictures side by side. */
  readonly wide = input(false, { transform: booleanAttribute });
  /** The page that was clicked is on its way. */
  readonly went = output();

  protected readonly store = inject(DesignStore);
  protected readonly pictures = inject(PagePictures).shown;
  protected readonly counted = counted;
  protected readonly pages = computed(() => this.store.document()?.pages ?? []);
  protected readonly ratio = computed(() => {
    const { width = 3, height = 4 } = this.store.document() ?? {};
    return `${width} / ${height}`;
  });
  readonly #tabs = inject(DesignTabs);

  protected go(index: number): void {
    this.#tabs.goToPage(index);
    this.went.emit();
  }
}
