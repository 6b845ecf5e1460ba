import { afterNextRender, Component, ElementRef, inject } from '@angular/core';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { PagesPanel } from '../sidebar/pages/pages-panel.component.ts';

/** Every page of the open design side by side, to go to one of them. */
@Component({
  selector: 'pellu-page-sheet',
  imports: [PagesPanel, Sheet],
  template: `
    <pellu-sheet [name]="'All pages ' + store.pageCount()" [width]="920" (closed)="dialog.close()">
      <pellu-pages wide (went)="dialog.close()" />
      <button type="button" class="button" sheetAction (click)="dialog.close()">Close</button>
    </pellu-sheet>
  `,
})
export class PageSheet {
  protected readonly store = inject(DesignStore);
  readonly dialog = thisDialog();

  constructor() {
    const sheet = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The dialog is open by then.
    afterNextRender({ read: () => sheet.querySelector<HTMLElement>('[aria-current]')?.focus() });
  }
}
