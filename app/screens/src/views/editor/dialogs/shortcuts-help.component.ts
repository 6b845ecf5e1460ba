import { Component, inject } from '@angular/core';
import { ShortcutService } from '../../../services/shortcuts/shortcut.service.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';

/** Every command of the editor with the keys that it has now. */
@Component({
  selector: 'pellu-shortcuts-help',
  imports: [Sheet],
  template: `
    <pellu-sheet name="Keyboard shortcuts" [width]="760" (closed)="dialog.close()">
      <div class="groups">
        @for (group of keys.help(); track group.group) {
          <section>
            <h4>{{ group.group }}</h4>
            @for (row of group.rows; track row.id) {
              <p>{{ row.label }} <kbd>{{ row.keys }}</kbd></p>
            }
          </section>
        }
      </div>
      <p class="muted">
        Shortcuts pause while you type in a field or edit text on the page — Esc finishes editing.
      </p>
      <button type="button" class="button" sheetAction (click)="dialog.close()">Close</button>
    </pellu-sheet>
  `,
  styles: `
    .groups {
      columns: 3 220px;
      column-gap: var(--space-5);
    }
    section {
      margin-bottom: var(--space-4);
      break-inside: avoid;
    }
    h4 {
      margin: 0 0 var(--space-1);
    }
    section p {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      justify-content: space-between;
      min-height: 26px;
      margin: 0;
    }
  `,
})
export class ShortcutsHelp {
  protected readonly keys = inject(ShortcutService);
  readonly dialog = thisDialog();
}
