import { Component, inject, Injector } from '@angular/core';
import type { Services } from '../../state/services.ts';
import { LazyScreen } from '../../ui/lazy-screen.component.ts';
import { EDITOR_DIALOGS } from './editor-dialogs.ts';

/** Shows whichever dialogs of the editor are asked for. */
@Component({
  selector: 'pellu-editor-dialogs',
  imports: [LazyScreen],
  template: `
    @for (dialog of dialogs; track dialog) {
      @if (dialog.isShown(get)) {
        <pellu-lazy-screen [load]="dialog.load" />
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class EditorDialogs {
  readonly #injector = inject(Injector);
  protected readonly get: Services = (type) => this.#injector.get(type);
  protected readonly dialogs = EDITOR_DIALOGS;
}
