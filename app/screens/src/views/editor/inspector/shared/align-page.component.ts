import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ALIGN_BUTTONS, placesOf, type PageButton } from './page-places.ts';

/** Puts one element against an edge of the page or on its middle, and several against each other. */
@Component({
  selector: 'pellu-align-page',
  imports: [Icon],
  template: `
    @for (button of buttons; track button.pos) {
      <button
        type="button"
        class="icon-button"
        [attr.data-pos]="button.pos"
        [title]="several() ? button.several : button.title"
        [class.on]="at().has(button.pos)"
        [attr.aria-pressed]="at().has(button.pos)"
        (click)="align(button)"
      >
        <pellu-icon [name]="button.icon" [size]="18" />
      </button>
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'name()', 'data-align-page': '' },
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      margin: 0 -5px;
      padding-bottom: var(--space-2);
    }
  `,
})
export class AlignPage {
  readonly #page = inject(OpenPage);
  readonly #placing = inject(Placing);
  protected readonly buttons = ALIGN_BUTTONS;
  protected readonly several = computed(() => (this.#page.selection()?.count ?? 0) > 1);
  protected readonly name = computed(() => (this.several() ? 'Align to each other' : 'Align to page'));
  /** The places of the page that the element already has. */
  protected readonly at = computed<ReadonlySet<string>>(
    () => {
      const element = this.#page.selection() && !this.several() ? this.#page.activeObject() : null;
      const { qtv_canvas_width: width = 0, qtv_canvas_height: height = 0 } = this.#page.canvas ?? {};
      return element ? placesOf(element.getBoundingRect(), { width, height }) : new Set<string>();
    },
    { equal: (one, other) => one.symmetricDifference(other).size === 0 },
  );

  protected align({ type, edge }: PageButton): void {
    if (this.several()) this.#placing.alignSelected(edge);
    else this.#placing.alignToPage(type);
  }
}
