/*
 * Offers two formats and answers with the one that was pressed. Cancel and the sheet's own closing
 * go the same way but give no format.
 */
import { Component } from '@angular/core';
import { thisDialog } from '../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';

/** Asks in which form mockups are saved. */
@Component({
  selector: 'pellu-mockup-format',
  imports: [Sheet],
  template: `
    <pellu-sheet name="Download as" [width]="320" (closed)="dialog.close()">
      <div class="choices">
        <button type="button" class="button large" (click)="dialog.close('png')">
          <b>PNG</b> Best quality
        </button>
        <button type="button" class="button large" (click)="dialog.close('jpg')">
          <b>JPG</b> Smaller file
        </button>
      </div>
      <button type="button" class="button quiet" sheetAction (click)="dialog.close()">Cancel</button>
    </pellu-sheet>
  `,
  styles: `
    .choices {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class FormatDialog {
  /**
   * It is given nothing. Whoever opens it has to be ready for an answer without a format, and
   * should save nothing then.
   */
  readonly dialog = thisDialog<void, 'png' | 'jpg'>();
}
