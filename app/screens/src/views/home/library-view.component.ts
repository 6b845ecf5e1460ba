import { Component, inject } from '@angular/core';
import { DOCUMENT_KINDS } from '@vantelle/design-format';
import { Library, NEW_DESIGN } from '../library/index.ts';
import { LazyEditor } from '../../services/window/lazy-editor.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';

/** The library as a view of the home, with its wishes passed on to the window. */
@Component({
  selector: 'pellu-library-view',
  imports: [Library],
  template: `
    <pellu-library
      (open)="editor.openDesign($event)"
      (openPage)="editor.openDesign($event.id, $event.page - 1)"
      (newDesign)="dialogs.open(newDesign)"
      (openStudio)="state.show(kinds[$event].studio)"
    />
  `,
})
export class LibraryView {
  protected readonly kinds = DOCUMENT_KINDS;
  protected readonly state = inject(WindowState);
  protected readonly dialogs = inject(Dialogs);
  protected readonly newDesign = NEW_DESIGN;
  protected readonly editor = inject(LazyEditor);
}
