import { afterNextRender, Component, ElementRef, inject } from '@angular/core';
import { AddTools } from '../../state/asked-dialogs.ts';
import { DesignStore } from '../../state/design-store.ts';
import { Sheet } from '../../ui/sheet.component.ts';
import { PagesPanel } from '../sidebar/pages/pages-panel.component.ts';

/** Every page of the open design side by side, to go to one of them. */
@Component({
  selector: 'pellu-page-sheet',
  imports: [PagesPanel, Sheet],
  template: `
    <pellu-sheet [name]="'All pages ' + store.pageCount()" [width]="920" (closed)="close()">
      <pellu-pages wide (went)="close()" />
      <button type="button" class="button" sheetAction (click)="close()">Close</button>
    </pellu-sheet>
  `,
})
export class PageSheet {
  protected readonly store = inject(DesignStore);
  readonly #tools = inject(AddTools);

  constructor() {
    const sheet = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The dialog is open by then.
    afterNextRender({ read: () => sheet.querySelector<HTMLElement>('[aria-current]')?.focus() });
  }

  protected close(): void {
    this.#tools.pagesOpen.set(false);
  }
}
